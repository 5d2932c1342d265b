import type { TrailEnd } from "@/geo/trail/trailProjection";
import { useT } from "@/i18n";
import { announce } from "@/platform/screenReader";
import { FaIcon } from "@/ui/icons/FaIcon";
import { useTrailParts } from "@/navigate/trailParts";
import { CONTROL_ICON_SIZE, RoundControl } from "./RoundControl";

const NAMES = { start: "trail.startName", end: "trail.endName" } as const;

interface Props {
  value: TrailEnd;
  onToggle: () => void;
}

/** The end of the trail to which the way leads. */
export function DestinationToggle({ value, onToggle }: Props) {
  const t = useT();
  const { icon, color } = useTrailParts()[value];
  const label = (end: TrailEnd) => t("navigate.stepNavigateTo", { name: t(NAMES[end]) });
  return (
    <RoundControl
      accessibilityLabel={label(value)}
      onPress={() => {
        onToggle();
        announce(label(value === "start" ? "end" : "start"));
      }}
    >
      <FaIcon name={icon} size={CONTROL_ICON_SIZE} color={color} solid />
    </RoundControl>
  );
}
