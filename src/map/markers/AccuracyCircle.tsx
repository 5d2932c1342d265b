import { circleRing as ringAround } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { GeoJSONSource, Layer } from "@/platform/map";

export const ACCURACY_CIRCLE_SEGMENTS = 64;
export const ACCURACY_CIRCLE_FILL_OPACITY = 0.12;
export const ACCURACY_CIRCLE_LINE_OPACITY = 0.35;
export const ACCURACY_CIRCLE_LINE_WIDTH = 1;

/** A closed ring around a position, as [longitude, latitude] pairs. */
export const circleRing = (
  { latitude, longitude }: LatLng,
  radiusM: number,
  segments = ACCURACY_CIRCLE_SEGMENTS,
) => ringAround(latitude, longitude, radiusM, segments);

interface Props {
  id: string;
  /** One or more rings of `circleRing`. */
  data: GeoJSON.Polygon | GeoJSON.MultiPolygon;
  color: string;
  /** Style layer to draw the circle below; on top of the style without one. */
  beforeId?: string;
}

/** Circle around a reported position, within which the true position lies. */
export function AccuracyCircle({ id, data, color, beforeId }: Props) {
  return (
    <GeoJSONSource id={id} data={data}>
      <Layer
        id={`${id}-fill`}
        type="fill"
        beforeId={beforeId}
        paint={{ "fill-color": color, "fill-opacity": ACCURACY_CIRCLE_FILL_OPACITY }}
      />
      <Layer
        id={`${id}-edge`}
        type="line"
        beforeId={beforeId}
        paint={{
          "line-color": color,
          "line-width": ACCURACY_CIRCLE_LINE_WIDTH,
          "line-opacity": ACCURACY_CIRCLE_LINE_OPACITY,
        }}
      />
    </GeoJSONSource>
  );
}
