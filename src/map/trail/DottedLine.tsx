import { useMemo } from "react";
import type { LatLng } from "@/geo/types";
import { toLine } from "@/geo/trailSmoothing";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { FIRST_LABEL_LAYER_ID } from "@/map/style/ids";
import { GeoJSONSource, Layer } from "@/platform/map";
import { useM3Colors } from "@/theme/ThemeContext";

/** The picture of the dot has this diameter. */
const DOT_SIZE = 7;
const LAYOUT = {
  "symbol-placement": "line",
  "symbol-spacing": 12,
  "icon-image": "route-dot",
  "icon-size": 5 / DOT_SIZE,
  "icon-allow-overlap": true,
  "icon-ignore-placement": true,
  "icon-rotation-alignment": "map",
  "icon-pitch-alignment": "map",
} as const;

interface Props {
  id: string;
  from: LatLng;
  to: LatLng;
}

/** A way over open ground. */
export function DottedLine({ id, from, to }: Props) {
  const { primary } = useM3Colors();
  const backdrop = useBackdropColor();
  const data = useMemo(
    // Its dots are counted from the far end: they stay where they are while the user comes nearer.
    (): GeoJSON.LineString => ({ type: "LineString", coordinates: toLine([to, from]) }),
    [from, to],
  );
  return (
    <GeoJSONSource id={id} data={data}>
      <Layer
        id={`${id}-dots`}
        type="symbol"
        beforeId={FIRST_LABEL_LAYER_ID}
        layout={LAYOUT}
        paint={{ "icon-color": primary, "icon-halo-color": backdrop, "icon-halo-width": 1.5 }}
      />
    </GeoJSONSource>
  );
}
