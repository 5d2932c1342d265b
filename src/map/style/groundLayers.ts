import type { LayerSpecification } from "@maplibre/maplibre-gl-style-spec";
import { linear, ROUND_LINE } from "./expressions";
import { DEM_SOURCE, VECTOR_SOURCE } from "./ids";
import type { MapPalette } from "./palette";

export function groundLayers(palette: MapPalette, isTerrain: boolean): LayerSpecification[] {
  const hillshade: LayerSpecification = {
    id: "hillshade",
    type: "hillshade",
    source: DEM_SOURCE,
    paint: {
      // The same at all zooms: phones move the light to the top of a turned map only when a value that depends on
      // the zoom changes. Lit from below, valleys look like ridges.
      "hillshade-exaggeration": linear([0, 0.9], [24, 0.9]),
      "hillshade-shadow-color": palette.hillshadeShadow,
      "hillshade-highlight-color": palette.hillshadeHighlight,
      "hillshade-accent-color": palette.hillshadeAccent,
      "hillshade-illumination-anchor": "viewport",
    },
  };
  return [
    { id: "background", type: "background", paint: { "background-color": palette.background } },
    ...(isTerrain ? [hillshade] : []),
    {
      id: "park",
      type: "fill",
      source: VECTOR_SOURCE,
      "source-layer": "park",
      // More transparent over terrain, so that the hill shading stays visible.
      paint: { "fill-color": palette.park, "fill-opacity": isTerrain ? 0.315 : 0.7 },
    },
    {
      id: "water",
      type: "fill",
      source: VECTOR_SOURCE,
      "source-layer": "water",
      paint: { "fill-color": palette.water },
    },
    {
      id: "waterway",
      type: "line",
      source: VECTOR_SOURCE,
      "source-layer": "waterway",
      minzoom: 11,
      filter: ["!in", "class", "river", "canal"],
      layout: ROUND_LINE,
      paint: {
        "line-color": palette.water,
        "line-width": linear([11, 0.5], [14, 1.2], [18, 3]),
      },
    },
    {
      id: "waterway-river",
      type: "line",
      source: VECTOR_SOURCE,
      "source-layer": "waterway",
      filter: ["in", "class", "river", "canal"],
      layout: ROUND_LINE,
      paint: { "line-color": palette.water, "line-width": linear([8, 0.8], [14, 2.5], [18, 6]) },
    },
    {
      id: "building",
      type: "fill",
      source: VECTOR_SOURCE,
      "source-layer": "building",
      minzoom: 13,
      paint: { "fill-color": palette.building, "fill-opacity": 0.85 },
    },
  ];
}
