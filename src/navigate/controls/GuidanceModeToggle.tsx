import { useT } from "@/i18n";
import { announce } from "@/platform/screenReader";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { DirectPathIcon } from "./DirectPathIcon";
import { CONTROL_ICON_SIZE, RoundControl } from "./RoundControl";

type GuidanceMode = "route" | "direct";

const LABELS = { route: "navigate.guidanceRoute", direct: "navigate.guidanceDirect" } as const;

interface Props {
  value: GuidanceMode;
  onChange: (mode: GuidanceMode) => void;
}

/** Along the trail, or straight to its end. */
export function GuidanceModeToggle({ value, onChange }: Props) {
  const t = useT();
  const { onSecondaryContainer: color } = useM3Colors();
  const next = value === "route" ? "direct" : "route";
  return (
    <RoundControl
      accessibilityLabel={t(LABELS[value])}
      onPress={() => {
        onChange(next);
        announce(t(LABELS[next]));
      }}
    >
      {value === "route" ? (
        <FaIcon name="route" size={CONTROL_ICON_SIZE} color={color} solid />
      ) : (
        <DirectPathIcon size={CONTROL_ICON_SIZE} color={color} />
      )}
    </RoundControl>
  );
}
