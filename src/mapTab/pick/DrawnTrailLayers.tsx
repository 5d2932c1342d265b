/*
 * Draws a trail while its points are being set: a smoothed line, a dot at each later point and a
 * marker at the start. Both shapes are derived from `points` and memoized, so a new point must
 * come as a new array; changing the old one in place would leave the map as it was. The id prefix
 * keeps sources and layers apart where several such trails share a map.
 */
import { useMemo } from "react";
import { TRAIL_DRAWN_CURVE } from "@/geo/trail/trailConstants";
import { multiLineFeature } from "@/geo/trail/trailSmoothing";
import type { LatLng } from "@/geo/types";
import { TRAIL_LINE_WIDTH, TRAIL_START_ANCHOR } from "@/map/markers/trailLook";
import { TrailMarkerGlyph } from "@/map/markers/TrailMarkerGlyph";
import { ROUND_LINE } from "@/map/style/expressions";
import { useMapPalette } from "@/map/style/useMapPalette";
import { GeoJSONSource, Layer, Marker } from "@/platform/map";
import { resolveBrandColors } from "@/theme/transforms";

const VERTEX_RADIUS = 4.5;

interface Props {
  /** Start of the ids of all sources and layers. */
  idPrefix: string;
  /** Null before the first point. */
  points: readonly LatLng[] | null;
}

/** The trail being drawn, with a dot at each point. */
export function DrawnTrailLayers({ idPrefix, points }: Props) {
  const colors = useMapPalette();
  // Without points this gets one empty line; the line and the dots are drawn only if a feature
  // results.
  const line = useMemo(() => multiLineFeature([points ?? []], TRAIL_DRAWN_CURVE), [points]);
  // The first point is left out because the start marker stands there: three points give two dots.
  // Coordinates are longitude first, as GeoJSON requires.
  const vertices = useMemo(
    (): GeoJSON.MultiPoint => ({
      type: "MultiPoint",
      coordinates: (points ?? []).slice(1).map(({ latitude, longitude }) => [longitude, latitude]),
    }),
    [points],
  );
  // Does not depend on the line, so the marker appears with the very first point.
  const start = points?.[0];
  return (
    <>
      {line && (
        <GeoJSONSource id={`${idPrefix}-trail`} data={line}>
          <Layer
            id={`${idPrefix}-trail-line`}
            type="line"
            layout={ROUND_LINE}
            paint={{ "line-color": colors.primary, "line-width": TRAIL_LINE_WIDTH }}
          />
        </GeoJSONSource>
      )}
      {line && (
        <GeoJSONSource id={`${idPrefix}-trail-points`} data={vertices}>
          <Layer
            id={`${idPrefix}-trail-vertex`}
            type="circle"
            paint={{
              "circle-radius": VERTEX_RADIUS,
              "circle-color": colors.primary,
              "circle-stroke-width": 2,
              "circle-stroke-color": colors.nightMode ? colors.background : "#FFFFFF",
            }}
          />
        </GeoJSONSource>
      )}
      {start && (
        <Marker
          id={`${idPrefix}-trail-start`}
          lngLat={[start.longitude, start.latitude]}
          anchor={TRAIL_START_ANCHOR}
        >
          <TrailMarkerGlyph color={resolveBrandColors(colors).trailStart} />
        </Marker>
      )}
    </>
  );
}
