/*
 * Merges the circles of a whole trail into one multipolygon, so that a single source with two
 * layers draws them all.
 */
import { useMemo } from "react";
import type { TrailPoint } from "@/geo/types";
import { FIRST_LABEL_LAYER_ID } from "@/map/style/ids";
import { GeoJSONSource, Layer } from "@/platform/map";
import { circleRing } from "./AccuracyCircle";

const COLOR = "#F5A623";
/**
 * Coarser than a single accuracy circle, as there is a ring for each point: 100 points take 2400
 * segments instead of 6400.
 */
const SEGMENTS = 24;

/** Accuracy circles of all points of a trail; for developers. */
export function PointAccuracies({ points }: { points: readonly TrailPoint[] }) {
  // Points whose accuracy is missing or 0 add no polygon. A new `points` array rebuilds all rings.
  const data = useMemo(
    (): GeoJSON.MultiPolygon => ({
      type: "MultiPolygon",
      coordinates: points.flatMap((point) =>
        point.accuracy ? [[circleRing(point, point.accuracy, SEGMENTS)]] : [],
      ),
    }),
    [points],
  );
  return (
    <GeoJSONSource id="pm-point-accuracy" data={data}>
      <Layer
        id="pm-point-accuracy-fill"
        type="fill"
        beforeId={FIRST_LABEL_LAYER_ID}
        paint={{ "fill-color": COLOR, "fill-opacity": 0.05 }}
      />
      <Layer
        id="pm-point-accuracy-edge"
        type="line"
        beforeId={FIRST_LABEL_LAYER_ID}
        paint={{ "line-color": COLOR, "line-width": 1, "line-opacity": 0.5 }}
      />
    </GeoJSONSource>
  );
}
