import type { GeoJSONSourceDiff } from "maplibre-gl";

type ById = Map<string | number, GeoJSON.Feature>;

function featuresById(data: GeoJSON.GeoJSON): ById | null {
  if (data.type !== "FeatureCollection") return null;
  const byId: ById = new Map();
  for (const feature of data.features) {
    if (feature.id === undefined) return null;
    byId.set(feature.id, feature);
  }
  return byId.size === data.features.length ? byId : null;
}

/**
 * Difference between two versions of a source's data; features are compared by identity. Null
 * unless both are collections whose features all have unique ids: send all the data then.
 */
export function dataChanges(
  before: GeoJSON.GeoJSON,
  after: GeoJSON.GeoJSON,
): GeoJSONSourceDiff | null {
  const [old, next] = [featuresById(before), featuresById(after)];
  if (!old || !next) return null;
  return {
    remove: [...old.keys()].filter((id) => !next.has(id)),
    add: [...next.values()].filter((feature) => old.get(feature.id!) !== feature),
  };
}
