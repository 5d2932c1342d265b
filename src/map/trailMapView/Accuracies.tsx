/*
 * Builds one list of circles for user and pin and draws it as rings and, with `approachViz`, again
 * as labels, so that both share centre, radius and colour. The circles of the trail's points
 * depend on `showPointAccuracy` alone.
 */
import { ACCURACY_CIRCLE_MIN_M } from "@/geo/trail/trailConstants";
import type { LatLng } from "@/geo/types";
import { AccuracyLabel } from "@/map/markers/AccuracyLabel";
import { AccuracyRing } from "@/map/markers/AccuracyRing";
import { PointAccuracies } from "@/map/markers/PointAccuracies";
import { useUserRingColor } from "@/map/style/mapStyle";
import { useMapPalette } from "@/map/style/useMapPalette";
import { resolveBrandColors } from "@/theme/transforms";
import type { ContentProps } from "./types";

/**
 * `pin` is replaced by a plain position that is null when there is none.
 */
interface Props extends Omit<ContentProps, "pin"> {
  pin: LatLng | null;
  user: LatLng | null;
  isMember: boolean;
}

/** Accuracy circles of the user and the pin, for developers also those of the trail's points. */
export function Accuracies({ pin, user, isMember, ...props }: Props) {
  const { trail, approachViz = false, showPointAccuracy = false } = props;
  const ringColor = useUserRingColor();
  const { trailEnd } = resolveBrandColors(useMapPalette());
  const rings = [
    { id: "pm-accuracy", center: user, radiusM: props.userAccuracyM, color: ringColor },
    {
      id: "pm-pin-accuracy",
      center: pin,
      radiusM: props.pinAccuracyM,
      color: approachViz && !isMember ? trailEnd : ringColor,
    },
  ];
  return (
    <>
      {showPointAccuracy && trail && <PointAccuracies points={trail.points} />}
      {rings.map(({ id, center, radiusM, color }) => {
        // A missing or zero radius draws nothing. A radius of exactly `ACCURACY_CIRCLE_MIN_M` is
        // still left out, but `approachViz` lifts that limit, so no label stands without its ring.
        if (!center || !radiusM || (!approachViz && radiusM <= ACCURACY_CIRCLE_MIN_M)) return null;
        return <AccuracyRing key={id} {...{ id, center, radiusM, color }} />;
      })}
      {approachViz &&
        rings.map(({ id, center, radiusM, color }) =>
          center && radiusM ? (
            <AccuracyLabel key={id} id={`${id}-label`} {...{ center, radiusM, color }} />
          ) : null,
        )}
    </>
  );
}
