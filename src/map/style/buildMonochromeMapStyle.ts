/*
 * Assembles a complete MapLibre style from a palette and three groups of layers. The scheme and
 * basemap select the palette, and the basemap also decides whether elevation data takes part.
 */
import type { LayerSpecification } from "@maplibre/maplibre-gl-style-spec";
import { MAP_GLYPHS_URL, MAP_TERRAIN_URL, MAP_URL } from "@/platform/buildSettings";
import type { MapStyleSpec } from "@/platform/map/types";
import { groundLayers } from "./groundLayers";
import { DEM_SOURCE, VECTOR_SOURCE } from "./ids";
import { labelLayers } from "./labelLayers";
import { type MapBasemap, mapPalette, type MapScheme } from "./palette";
import { roadLayers } from "./roadLayers";

/** The map style of all maps in the app. */
export function buildMonochromeMapStyle(
  scheme: MapScheme,
  basemap: MapBasemap = "standard",
): MapStyleSpec {
  const palette = mapPalette(scheme, basemap);
  const isTerrain = basemap === "terrain";
  // Array order is drawing order: ground at the bottom, then roads, then labels on top.
  const layers: LayerSpecification[] = [
    ...groundLayers(palette, isTerrain),
    ...roadLayers(palette),
    ...labelLayers(palette, scheme === "night"),
  ];
  // The elevation source exists only for the terrain basemap, under the same flag that adds the
  // hillshade layer reading it. Spreading `false` adds nothing, so other basemaps get the vector
  // source alone.
  return {
    version: 8,
    name: `pellmora-mono-${scheme}`,
    glyphs: `${MAP_GLYPHS_URL}/fonts/{fontstack}/{range}.pbf`,
    sources: {
      [VECTOR_SOURCE]: { type: "vector", url: `${MAP_URL}/planet` },
      ...(isTerrain && {
        [DEM_SOURCE]: {
          type: "raster-dem",
          tiles: [`${MAP_TERRAIN_URL}/elevation-tiles-prod/terrarium/{z}/{x}/{y}.png`],
          encoding: "terrarium",
          tileSize: 256,
          maxzoom: 15,
          attribution: "Elevation data: AWS Terrain Tiles (SRTM, USGS NED, and others)",
        },
      }),
    },
    layers,
  };
}
