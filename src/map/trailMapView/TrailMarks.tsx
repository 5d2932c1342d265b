/*
 * Places the markers at both ends of a trail and, where the user joins it midway, one more at that
 * place. `TrailMarks` takes the ends from the first and last point, and one local function decides
 * for both whether an end keeps its colour or is muted. `lngLat` converts app positions to the
 * order the map takes, and the user's marker shares it.
 */
import { View } from "react-native";
import type { LatLng } from "@/geo/types";
import { PinCategoryChip } from "@/map/markers/PinCategoryChip";
import {
  TRAIL_END_ANCHOR,
  TRAIL_END_GLYPH,
  TRAIL_START_ANCHOR,
  TRAIL_START_GLYPH,
} from "@/map/markers/trailLook";
import { TrailMarkerGlyph } from "@/map/markers/TrailMarkerGlyph";
import { useMapPalette } from "@/map/style/useMapPalette";
import { Marker } from "@/platform/map";
import type { LngLat } from "@/platform/map/types";
import { resolveBrandColors } from "@/theme/transforms";
import type { ContentProps } from "./types";

const MUTED_OPACITY = 0.5;

/**
 * Longitude comes first, as in GeoJSON: latitude 47 and longitude 8 become [8, 47].
 */
export function lngLat({ latitude, longitude }: LatLng): LngLat {
  return [longitude, latitude];
}

interface Props extends Pick<
  ContentProps,
  "joinAt" | "routeDestination" | "showEndMarker" | "endMarkerCategory"
> {
  points: readonly LatLng[];
  /** Where the user joins the trail; null while they are on it. */
  join: LatLng | null;
}

/** Markers of the trail's ends and of the place where the user joins it; the end behind them is muted. */
export function TrailMarks({
  points,
  join,
  joinAt = "middle",
  routeDestination = null,
  showEndMarker = true,
  endMarkerCategory,
}: Props) {
  const colors = useMapPalette();
  const { trailStart, trailEnd } = resolveBrandColors(colors);
  const start = points[0];
  const end = points.at(-1);
  // An empty trail draws nothing. A single point is both first and last, so it passes and gets
  // both markers.
  if (!start || !end) return null;

  // An end keeps its colour without a destination, as the destination, or where the user joins.
  // With destination "end" and joining in the middle, only the start is muted. The category chip
  // takes just the opacity, which is undefined unless muted.
  const colorsOf = (which: "start" | "end", color: string) =>
    routeDestination === null || routeDestination === which || (join && joinAt === which)
      ? { color }
      : { color: colors.onSurfaceVariant, opacity: MUTED_OPACITY };
  return (
    <>
      {showEndMarker && (
        <Marker
          id="pm-trail-end"
          lngLat={lngLat(end)}
          anchor={endMarkerCategory === undefined ? TRAIL_END_ANCHOR : "center"}
        >
          {endMarkerCategory === undefined ? (
            <TrailMarkerGlyph glyph={TRAIL_END_GLYPH} {...colorsOf("end", trailEnd)} />
          ) : (
            <View style={{ opacity: colorsOf("end", trailEnd).opacity }}>
              <PinCategoryChip category={endMarkerCategory} />
            </View>
          )}
        </Marker>
      )}
      <Marker id="pm-trail-start" lngLat={lngLat(start)} anchor={TRAIL_START_ANCHOR}>
        <TrailMarkerGlyph glyph={TRAIL_START_GLYPH} {...colorsOf("start", trailStart)} />
      </Marker>
      {join && joinAt === "middle" && (
        <Marker id="pm-trail-rejoin" lngLat={lngLat(join)} anchor="bottom">
          <TrailMarkerGlyph color={colors.onSurface} />
        </Marker>
      )}
    </>
  );
}
