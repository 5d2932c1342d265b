import type { DistanceParts } from "@/geo/format";
import { spokenUnit } from "@/geo/spokenUnit";
import type { Translate } from "@/i18n";
import type { DirectionToken } from "@/navigate/guidance/direction";
import type { GuidanceState } from "@/navigate/guidance/guidanceState";
import { joinPointLook } from "@/navigate/trailEnds";
import type { M3Colors } from "@/theme/types";
import type { GlyphName } from "@/ui/icons/FaIcon";

/** Everything that the distance readout shows. */
export interface DistanceReadoutUpdate {
  distValue: string;
  distUnit: string;
  /** Empty without a direction. */
  directionLabel: DirectionToken | "";
  /** 1 to 12 as on a clock face; 0 without a direction. */
  clockHour: number;
  /** The end of the trail that the distance leads to; null without a trail. */
  legIcon: GlyphName | null;
  legColor: string | null;
  /** The target is closer than the error of the positions. */
  isHere: boolean;
  /** The compass is still starting, so a direction may follow. */
  awaitsDirection: boolean;
}

export const NO_DISTANCE: DistanceReadoutUpdate = {
  distValue: "...",
  distUnit: "",
  directionLabel: "",
  clockHour: 0,
  legIcon: null,
  legColor: null,
  isHere: false,
  awaitsDirection: true,
};

export function distanceReadoutUpdate(
  { distanceM, direction, legAt, isHere, compass, hasHeading }: GuidanceState,
  toParts: (metres: number) => DistanceParts,
  colors: M3Colors,
): DistanceReadoutUpdate {
  const { value, unit } = toParts(distanceM);
  const leg = legAt && joinPointLook(legAt, colors);
  const isCompassStarting = compass === "unknown" || compass === "works";
  return {
    distValue: value,
    distUnit: unit,
    directionLabel: direction?.token ?? "",
    clockHour: direction?.clockHour ?? 0,
    legIcon: leg?.icon ?? null,
    legColor: leg?.color ?? null,
    isHere,
    awaitsDirection: !hasHeading && !isHere && isCompassStarting,
  };
}

const WITH_HOUR = {
  ahead: "a11y.navigate.distanceAheadClock",
  behind: "a11y.navigate.distanceBehindClock",
  left: "a11y.navigate.distanceLeftClock",
  right: "a11y.navigate.distanceRightClock",
} as const;

/** The readout's label for screen readers; empty before the first update. */
export function spokenDistance(
  { distValue: value, distUnit, directionLabel, clockHour: clock }: DistanceReadoutUpdate,
  t: Translate,
): string {
  if (value === NO_DISTANCE.distValue) return "";
  const unit = spokenUnit(t, distUnit);
  return directionLabel
    ? t(WITH_HOUR[directionLabel], { value, unit, clock })
    : t("a11y.navigate.distanceNoDirection", { value, unit });
}
