import { useT } from "@/i18n";
import { announce } from "@/platform/screenReader";
import type { PinSortMode } from "@/store/types";
import { ExpandingPillToggle } from "@/ui/choice/ExpandingPillToggle";
import { FaIcon } from "@/ui/icons/FaIcon";

const MODES = {
  recent: { labelKey: "pinSort.added", icon: "calendar-days", next: "name" },
  name: { labelKey: "pinSort.name", icon: "arrow-down-a-z", next: "nearby" },
  nearby: { labelKey: "pinSort.distance", icon: "location-dot", next: "recent" },
} as const;

interface Props {
  value: PinSortMode;
  onChange: (mode: PinSortMode) => void;
}

/** Cycles through the sort modes. */
export function PinSortToggle({ value, onChange }: Props) {
  const t = useT();
  const { labelKey, icon, next } = MODES[value];
  return (
    <ExpandingPillToggle
      label={t(labelKey)}
      labels={Object.values(MODES).map((mode) => t(mode.labelKey))}
      accessibilityLabel={t(labelKey)}
      renderIcon={(color) => <FaIcon name={icon} size={14} color={color} solid />}
      onPress={() => {
        onChange(next);
        announce(t(MODES[next].labelKey));
      }}
    />
  );
}
