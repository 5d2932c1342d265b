import { useMemo } from "react";
import { circleRing } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { FIRST_LABEL_LAYER_ID } from "@/map/style/ids";
import { GeoJSONSource, Layer } from "@/platform/map";

interface Props {
  id: string;
  center: LatLng;
  radiusM: number;
  color: string;
}

/** Within it lies the true place. */
export function AccuracyCircle({ id, center, radiusM, color }: Props) {
  const { latitude, longitude } = center;
  const data = useMemo((): GeoJSON.Polygon => {
    return { type: "Polygon", coordinates: [circleRing(latitude, longitude, radiusM)] };
  }, [latitude, longitude, radiusM]);
  return (
    <GeoJSONSource id={id} data={data}>
      <Layer
        id={`${id}-fill`}
        type="fill"
        beforeId={FIRST_LABEL_LAYER_ID}
        paint={{ "fill-color": color, "fill-opacity": 0.12 }}
      />
      <Layer
        id={`${id}-edge`}
        type="line"
        beforeId={FIRST_LABEL_LAYER_ID}
        paint={{ "line-color": color, "line-width": 1, "line-opacity": 0.35 }}
      />
    </GeoJSONSource>
  );
}
