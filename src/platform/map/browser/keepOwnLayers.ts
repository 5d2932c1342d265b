import type { MapStyleSpec } from "@/platform/map/types";

/** Prefix of the ids of the app's own sources and layers, which are kept when the style changes. */
const OWN_ID_PREFIX = "pm-";

const isOwn = (id: string) => id.startsWith(OWN_ID_PREFIX);

/** Returns the next style with the app's own sources and layers at their previous positions. */
export function keepOwnLayers(
  previous: MapStyleSpec | undefined,
  next: MapStyleSpec,
): MapStyleSpec {
  if (!previous) return next;
  const layers = [...next.layers];
  let above: string | undefined;
  for (const layer of previous.layers.toReversed()) {
    if (isOwn(layer.id)) {
      const at = layers.findIndex(({ id }) => id === above);
      layers.splice(at < 0 ? layers.length : at, 0, layer);
      above = layer.id;
    } else if (next.layers.some(({ id }) => id === layer.id)) above = layer.id;
  }
  const ownSources = Object.entries(previous.sources).filter(([id]) => isOwn(id));
  return { ...next, layers, sources: { ...next.sources, ...Object.fromEntries(ownSources) } };
}
