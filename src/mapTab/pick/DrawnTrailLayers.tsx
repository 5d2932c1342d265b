import { useMemo } from "react";
import {
  TRAIL_DRAWN_CURVE,
  TRAIL_LINE_WIDTH,
  TRAIL_START_ANCHOR,
} from "@/geo/trail/trailConstants";
import { multiLineFeature } from "@/geo/trail/trailSmoothing";
import type { LatLng } from "@/geo/types";
import { TrailMarkerGlyph } from "@/map/markers/TrailMarkerGlyph";
import { useMapPalette } from "@/map/style/useMapPalette";
import { GeoJSONSource, Layer, Marker } from "@/platform/map";
import { resolveBrandColors } from "@/theme/transforms";

const VERTEX_RADIUS = 4.5;

/** The trail that is being laid down, with a dot at each of its corners. */
export function DrawnTrailLayers({ points }: { points: readonly LatLng[] }) {
  const colors = useMapPalette();
  const line = useMemo(() => multiLineFeature([points], TRAIL_DRAWN_CURVE), [points]);
  const corners = useMemo(
    (): GeoJSON.MultiPoint => ({
      type: "MultiPoint",
      coordinates: points.slice(1).map(({ latitude, longitude }) => [longitude, latitude]),
    }),
    [points],
  );
  const [start] = points;
  return (
    <>
      {line && (
        <GeoJSONSource id="pm-maptab-trail" data={line}>
          <Layer
            id="pm-maptab-trail-line"
            type="line"
            layout={{ "line-cap": "round", "line-join": "round" }}
            paint={{ "line-color": colors.primary, "line-width": TRAIL_LINE_WIDTH }}
          />
        </GeoJSONSource>
      )}
      {line && (
        <GeoJSONSource id="pm-maptab-trail-points" data={corners}>
          <Layer
            id="pm-maptab-trail-vertex"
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
          id="pm-maptab-trail-start"
          lngLat={[start.longitude, start.latitude]}
          anchor={TRAIL_START_ANCHOR}
        >
          <TrailMarkerGlyph color={resolveBrandColors(colors).trailStart} />
        </Marker>
      )}
    </>
  );
}
