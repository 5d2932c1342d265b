/*
 * Outlines the searched area with a faint fill and a dashed edge, two layers that draw the same
 * polygon source. The fixed ids allow for one such circle per map.
 */
import type { LatLng } from "@/geo/types";
import { useCirclePolygon } from "@/map/markers/useCirclePolygon";
import { FIRST_LABEL_LAYER_ID } from "@/map/style/ids";
import { GeoJSONSource, Layer } from "@/platform/map";
import { useM3Colors } from "@/theme/ThemeContext";

interface Props {
  center: LatLng;
  radiusM: number;
}

/** The searched area. */
export function SearchCircle({ center, radiusM }: Props) {
  const { onSurfaceVariant } = useM3Colors();
  // The radius is in metres on the ground, so the circle grows and shrinks with the zoom.
  const data = useCirclePolygon(center, radiusM);
  // Both layers go below the first label layer, which keeps place names readable. Dashes count in
  // line widths: 4 and 3 at a width of 1.5 make 6 px dashes with 4.5 px gaps.
  return (
    <GeoJSONSource id="pm-gc-radius" data={data}>
      <Layer
        id="pm-gc-radius-fill"
        type="fill"
        beforeId={FIRST_LABEL_LAYER_ID}
        paint={{ "fill-color": onSurfaceVariant, "fill-opacity": 0.05 }}
      />
      <Layer
        id="pm-gc-radius-edge"
        type="line"
        beforeId={FIRST_LABEL_LAYER_ID}
        paint={{
          "line-color": onSurfaceVariant,
          "line-width": 1.5,
          "line-opacity": 0.28,
          "line-dasharray": [4, 3],
        }}
      />
    </GeoJSONSource>
  );
}
