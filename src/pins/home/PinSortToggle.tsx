/*
 * Shows the current sort mode as a pill and asks for the next one with each tap. The caller holds
 * the mode.
 */
import { useWindowDimensions } from "react-native";
import { useT } from "@/i18n";
import { announce } from "@/platform/screenReader";
import type { PinSortMode } from "@/store/types";
import { ExpandingPillToggle } from "@/ui/choice/ExpandingPillToggle";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { FaIcon } from "@/ui/icons/FaIcon";

/**
 * The next fields must form one ring through all modes, or some could no longer be reached:
 * recent, name, nearby and back to recent.
 */
const MODES = {
  recent: { labelKey: "pinSort.added", icon: "calendar-days", next: "name" },
  name: { labelKey: "pinSort.name", icon: "arrow-down-a-z", next: "nearby" },
  nearby: { labelKey: "pinSort.distance", icon: "location-dot", next: "recent" },
} as const;

/** Width of the header's two other buttons with their gaps, and of one margin. */
const BESIDE_PX = 2 * (PILL_COLLAPSED_SIZE + 8) + 16;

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
      maxWidth={useWindowDimensions().width - BESIDE_PX}
      renderIcon={(color) => <FaIcon name={icon} size={14} color={color} solid />}
      onPress={() => {
        // The value is still the old mode here, so the announcement takes its label from next.
        onChange(next);
        announce(t(MODES[next].labelKey));
      }}
    />
  );
}
