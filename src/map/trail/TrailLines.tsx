import { useMemo } from "react";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { useMapPalette } from "@/map/style/useMapPalette";
import { GeoJSONSource } from "@/platform/map";
import { NEAR_FILTERS, pieceFilters, type Remainder } from "./remainder";
import type { TrailPiece } from "./trailPieces";
import { WayLayer } from "./WayLayer";

interface Props {
  pieces: readonly TrailPiece[];
  /** Null while nobody follows the trail. */
  remainder: Remainder | null;
  /** The user goes another way. */
  isDimmed: boolean;
  /** Along streets, on foot. */
  isDotted: boolean;
}

const MUTED_OPACITY = 0.5;
const EMPTY: GeoJSON.FeatureCollection = { type: "FeatureCollection", features: [] };

/**
 * A trail with the part ahead in colour and the passed part muted. The map gets its lines once: as the
 * user moves on, only layer filters and the piece that they are on change.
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
  const { here, destination } = remainder ?? {};
  const filters = useMemo(() => pieceFilters(here, destination), [here, destination]);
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
        {/* A line hides what it lies on; between dots it would show. */}
        <WayLayer
          id="pm-trail-muted"
          kind={kind}
          filter={isDotted && !isDimmed ? filters.solidPassed : filters.solid}
          {...muted}
        />
        <WayLayer id="pm-trail-muted" kind="dashed" filter={filters.dashedPassed} {...muted} />
        <WayLayer
          id="pm-trail"
          kind={kind}
          filter={filters.solidAhead}
          isShown={!isDimmed}
          {...bright}
        />
        <WayLayer
          id="pm-trail"
          kind="dashed"
          filter={filters.dashedAhead}
          isShown={!isDimmed}
          {...bright}
        />
      </GeoJSONSource>
      <GeoJSONSource id="pm-trail-near" data={remainder?.near ?? EMPTY}>
        {isDotted && (
          <WayLayer
            id="pm-trail-near-muted"
            kind={kind}
            filter={NEAR_FILTERS.solidPassed}
            {...muted}
          />
        )}
        <WayLayer
          id="pm-trail-near-muted"
          kind="dashed"
          filter={NEAR_FILTERS.dashedPassed}
          {...muted}
        />
        <WayLayer id="pm-trail-near" kind={kind} filter={NEAR_FILTERS.solidAhead} {...bright} />
        <WayLayer id="pm-trail-near" kind="dashed" filter={NEAR_FILTERS.dashedAhead} {...bright} />
      </GeoJSONSource>
    </>
  );
}
