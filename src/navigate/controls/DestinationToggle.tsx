/*
 * Renders a round button whose icon, colour and label show the end of the trail that is currently
 * chosen. A press reports the toggle to the owner, which holds the value, and announces the new
 * destination to screen readers.
 */
import type { TrailEnd } from "@/geo/trail/trailProjection";
import { useT } from "@/i18n";
import { trailEndColor, trailEndGlyph } from "@/navigate/trailEnds";
import { announce } from "@/platform/screenReader";
import { useM3Colors } from "@/theme/ThemeContext";
import { resolveBrandColors } from "@/theme/transforms";
import { FaIcon } from "@/ui/icons/FaIcon";
import { CONTROL_ICON_SIZE, RoundControl } from "./RoundControl";

const NAMES = { start: "trail.startName", end: "trail.endName" } as const;

interface Props {
  value: TrailEnd;
  onToggle: () => void;
}

/** Chooses the end of the trail to which the guidance leads. */
export function DestinationToggle({ value, onToggle }: Props) {
  const t = useT();
  const color = trailEndColor(value, resolveBrandColors(useM3Colors()));
  const label = (end: TrailEnd) => t("navigate.stepNavigateTo", { name: t(NAMES[end]) });
  return (
    <RoundControl
      accessibilityLabel={label(value)}
      onPress={() => {
        // `value` is still the old end inside this handler, as the new one only arrives with the
        // next render. The announcement therefore names the opposite end.
        onToggle();
        announce(label(value === "start" ? "end" : "start"));
      }}
    >
      <FaIcon name={trailEndGlyph(value)} size={CONTROL_ICON_SIZE} color={color} solid />
    </RoundControl>
  );
}
