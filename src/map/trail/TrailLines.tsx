import { useMemo } from "react";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { useMapPalette } from "@/map/style/useMapPalette";
import { GeoJSONSource } from "@/platform/map";
import { NEAR_FILTERS, pieceFilters, type Remainder } from "./remainder";
import type { TrailPiece } from "./trailFeatures";
import { TrailLayer } from "./TrailLayer";

interface Props {
  pieces: readonly TrailPiece[];
  /** Progress along the trail; null while nobody follows it. */
  remainder: Remainder | null;
  /** Draws the whole trail muted, since the user goes another way. */
  isDimmed: boolean;
  /** For routes on foot. */
  isDotted: boolean;
}

const MUTED_OPACITY = 0.5;
const EMPTY: GeoJSON.FeatureCollection = { type: "FeatureCollection", features: [] };

/**
 * The lines of a trail: the remaining part in colour, the passed part muted. The map gets the data
 * once; as the user moves, only layer filters and the piece around the user change.
 */
export function TrailLines({ pieces, remainder, isDimmed, isDotted }: Props) {
  const { primary, onSurfaceVariant } = useMapPalette();
  const backdrop = useBackdropColor();
  const data = useMemo(
    (): GeoJSON.FeatureCollection => ({
      type: "FeatureCollection",
      features: pieces.map(({ feature }) => feature),
    }),
    [pieces],
  );
  const { userPiece, destination } = remainder ?? {};
  const filters = useMemo(() => pieceFilters(userPiece, destination), [userPiece, destination]);
  const muted = {
    color: onSurfaceVariant,
    opacity: MUTED_OPACITY,
    isShown: isDimmed || remainder !== null,
  };
  const bright = { color: primary, casing: backdrop };
  const kind = isDotted ? "dotted" : "solid";
  return (
    <>
      <GeoJSONSource id="pm-trail" data={data}>
        {/* Solid lines cover the muted line below them; between dots it would show through. */}
        <TrailLayer
          id="pm-trail-muted"
          kind={kind}
          filter={isDotted && !isDimmed ? filters.solidPassed : filters.solid}
          {...muted}
        />
        <TrailLayer id="pm-trail-muted" kind="dashed" filter={filters.dashedPassed} {...muted} />
        <TrailLayer
          id="pm-trail"
          kind={kind}
          filter={filters.solidAhead}
          isShown={!isDimmed}
          {...bright}
        />
        <TrailLayer
          id="pm-trail"
          kind="dashed"
          filter={filters.dashedAhead}
          isShown={!isDimmed}
          {...bright}
        />
      </GeoJSONSource>
      <GeoJSONSource id="pm-trail-near" data={remainder?.near ?? EMPTY}>
        {isDotted && (
          <TrailLayer
            id="pm-trail-near-muted"
            kind={kind}
            filter={NEAR_FILTERS.solidPassed}
            {...muted}
          />
        )}
        <TrailLayer
          id="pm-trail-near-muted"
          kind="dashed"
          filter={NEAR_FILTERS.dashedPassed}
          {...muted}
        />
        <TrailLayer id="pm-trail-near" kind={kind} filter={NEAR_FILTERS.solidAhead} {...bright} />
        <TrailLayer
          id="pm-trail-near"
          kind="dashed"
          filter={NEAR_FILTERS.dashedAhead}
          {...bright}
        />
      </GeoJSONSource>
    </>
  );
}
