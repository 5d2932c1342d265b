import type { Map as EngineMap, VectorTileSource } from "maplibre-gl";
import { logOffline } from "@/platform/map/engineLog";

const RETRY_MS = 10_000;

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
  const failed = new Set<string>();

  const retry = () => {
    clearTimeout(retryTimer);
    for (const id of failed) {
      const source = map.getSource(id) as VectorTileSource | undefined;
      // The source has no tile URLs because its own description failed to load: load that again.
      if (source?.url && !source.tiles) source.setUrl(source.url);
      else if (source) map.refreshTiles(id);
    }
    failed.clear();
  };
  map.on("error", (event) => {
    const { sourceId, error } = event as typeof event & { sourceId?: string };
    if (!sourceId) return console.error("[map]", error);
    logOffline({ tag: sourceId, message: error.message });
    failed.add(sourceId);
    clearTimeout(retryTimer);
    retryTimer = setTimeout(retry, RETRY_MS);
  });
  map.on("idle", () => {
    const now = hasGround(map);
    if (now !== available) onChange((available = now));
  });
  window.addEventListener("online", retry);
  return () => {
    clearTimeout(retryTimer);
    window.removeEventListener("online", retry);
  };
}
