import type { ICanonicalTileID, Map as EngineMap, Tile, VectorTileSource } from "maplibre-gl";
import { logOffline } from "@/platform/map/engineLog";

const RETRY_MS = 10_000;
/** Timeout for the first tile. */
const LOOK_AFTER_MS = 10_000;

/** Whether any visible tile of the style's vector sources has data. */
function hasGround(map: EngineMap): boolean {
  return Object.values(map.style.tileManagers).some(
    (tiles) =>
      tiles.getSource().type === "vector" &&
      tiles.getRenderableIds().some((id) => tiles.getTileByID(id)?.latestFeatureIndex),
  );
}

/**
 * Reports whether the base map could be drawn, each time that changes. Retries failed tiles after a
 * delay or when the network returns; the engine itself would wait until the map moves.
 */
export function followGround(map: EngineMap, onChange: (available: boolean) => void): () => void {
  let available: boolean | undefined;
  let retryTimer: ReturnType<typeof setTimeout> | undefined;
  const look = () => {
    const now = hasGround(map);
    if (now !== available) onChange((available = now));
  };
  /** The tiles that failed to load, by source; none if the source itself failed. */
  const failed = new Map<string, ICanonicalTileID[]>();

  const retry = () => {
    clearTimeout(retryTimer);
    for (const [id, tiles] of failed) {
      const source = map.getSource(id) as VectorTileSource | undefined;
      // The source has no tile URLs because its own description failed to load: load that again.
      if (source?.url && !source.tiles) source.setUrl(source.url);
      // Asked for all tiles of a source, the engine waits for failed requests instead of repeating them.
      else if (source) map.refreshTiles(id, tiles);
    }
    failed.clear();
  };
  map.on("error", (event) => {
    const { sourceId, tile, error } = event as typeof event & { sourceId?: string; tile?: Tile };
    if (!sourceId) return console.error("[map]", error);
    logOffline({ tag: sourceId, message: error.message });
    const tiles = failed.get(sourceId) ?? [];
    failed.set(sourceId, tile ? [...tiles, tile.tileID.canonical] : tiles);
    clearTimeout(retryTimer);
    retryTimer = setTimeout(retry, RETRY_MS);
  });
  map.on("idle", look);
  // Without an answer from the network, the map never becomes idle.
  const lookTimer = setTimeout(look, LOOK_AFTER_MS);
  map.on("sourcedata", () => {
    if (available === false) look();
  });
  window.addEventListener("online", retry);
  const stop = () => {
    clearTimeout(retryTimer);
    clearTimeout(lookTimer);
    window.removeEventListener("online", retry);
  };
  // Without the GPU, the map has no style to look at.
  map.on("webglcontextlost", stop);
  return stop;
}
