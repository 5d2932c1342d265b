import { useMemo } from "react";
import { TRAIL_LINE_WIDTH } from "@/geo/trailConstants";
import { FIRST_LABEL_LAYER_ID } from "@/map/style/ids";
import { useMapHudInk } from "@/map/style/mapStyle";
import { GeoJSONSource, Layer } from "@/platform/map";
import { useM3Colors } from "@/theme/ThemeContext";
import { pieceFilters, type Remainder, SOLID } from "./remainder";
import type { TrailPiece } from "./trailPieces";

interface Props {
  pieces: readonly TrailPiece[];
  /** Null while all of it is alike. */
  remainder: Remainder | null;
  /** The user goes another way. */
  isDimmed: boolean;
}

const DASHES = [1.125, 1.875];
const MUTED_OPACITY = 0.5;
const EMPTY: GeoJSON.FeatureCollection = { type: "FeatureCollection", features: [] };

/**
 * A trail, of which the way ahead shows over what lies behind. Its lines go to the map once: with the
 * user's steps only filters change, and the piece on which they are.
 */
export function TrailLines({ pieces, remainder, isDimmed }: Props) {
  const { primary, onSurfaceVariant } = useM3Colors();
  const ink = useMapHudInk();
  const data = useMemo(
    (): GeoJSON.FeatureCollection => ({
      type: "FeatureCollection",
      features: pieces.map(({ feature }) => feature),
    }),
    [pieces],
  );
  const bright = { "line-color": primary, "line-width": TRAIL_LINE_WIDTH };
  const muted = {
    "line-color": ink?.secondary ?? onSurfaceVariant,
    "line-width": TRAIL_LINE_WIDTH,
    "line-opacity": MUTED_OPACITY,
  };
  const { here, destination } = remainder ?? {};
  const filters = useMemo(() => pieceFilters(here, destination), [here, destination]);
  const hasMuted = isDimmed || remainder !== null;
  return (
    <>
      <GeoJSONSource id="pm-trail" data={data}>
        {/* Of see-through lines the ends must not overlap. */}
        <Layer
          id="pm-trail-muted-line"
          type="line"
          beforeId={FIRST_LABEL_LAYER_ID}
          filter={SOLID}
          layout={{ "line-join": "round", visibility: shown(hasMuted) }}
          paint={muted}
        />
        <Layer
          id="pm-trail-muted-dashed-line"
          type="line"
          beforeId={FIRST_LABEL_LAYER_ID}
          filter={filters.dashedPassed}
          layout={{ ...ROUND, visibility: shown(hasMuted) }}
          paint={{ ...muted, "line-dasharray": DASHES }}
        />
        <Layer
          id="pm-trail-line"
          type="line"
          beforeId={FIRST_LABEL_LAYER_ID}
          filter={filters.solidAhead}
          layout={{ ...ROUND, visibility: shown(!isDimmed) }}
          paint={bright}
        />
        <Layer
          id="pm-trail-dashed-line"
          type="line"
          beforeId={FIRST_LABEL_LAYER_ID}
          filter={filters.dashedAhead}
          layout={{ ...ROUND, visibility: shown(!isDimmed) }}
          paint={{ ...bright, "line-dasharray": DASHES }}
        />
      </GeoJSONSource>
      <GeoJSONSource id="pm-trail-near" data={remainder?.near ?? EMPTY}>
        <Layer
          id="pm-trail-near-line"
          type="line"
          beforeId={FIRST_LABEL_LAYER_ID}
          layout={ROUND}
          paint={bright}
        />
      </GeoJSONSource>
    </>
  );
}

const ROUND = { "line-cap": "round", "line-join": "round" } as const;

/** Every layer is there from the start: one that is added later would lie above the others. */
function shown(isShown: boolean) {
  return isShown ? "visible" : "none";
}
