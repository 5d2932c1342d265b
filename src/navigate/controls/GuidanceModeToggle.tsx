/*
 * Renders a round button that shows the current guidance mode and, when pressed, asks its parent
 * for the other one. The mode is held by the parent: the button derives the opposite value,
 * reports it through `onChange` and has its name announced to the screen reader.
 */
import Svg, { Path } from "react-native-svg";
import { useT } from "@/i18n";
import { announce } from "@/platform/screenReader";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { CONTROL_ICON_SIZE, RoundControl } from "./RoundControl";

type GuidanceMode = "route" | "direct";

const LABELS = { route: "navigate.guidanceRoute", direct: "navigate.guidanceDirect" } as const;

interface Props {
  value: GuidanceMode;
  onChange: (mode: GuidanceMode) => void;
}

/** Switches between guidance along the trail and straight to its end. */
export function GuidanceModeToggle({ value, onChange }: Props) {
  const t = useT();
  const { onSecondaryContainer: color } = useM3Colors();
  // Used for both the callback and the announcement: inside `onPress`, `value` is still the mode
  // of this render, so `LABELS[value]` would announce the mode being left.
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

/** Icon of the direct mode: a line to a pin. */
function DirectPathIcon({ size = 20, color }: { size?: number; color: string }) {
  // The pin's path has a small circle inside its head, and `evenodd` leaves that circle unfilled,
  // so it shows as a hole.
  return (
    <Svg width={size} height={size} viewBox="0 0 512 512">
      <Path
        fill={color}
        fillRule="evenodd"
        d="M 320 208 A 96 96 0 0 1 512 208 C 512 248 465 312 416 367.5 C 367 312 320 248 320 208 Z M 384 208 A 32 32 0 0 0 448 208 A 32 32 0 0 0 384 208 Z"
      />
      <Path d="M 32 368 H 336" stroke={color} strokeWidth={64} strokeLinecap="round" />
    </Svg>
  );
}
