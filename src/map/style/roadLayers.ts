/*
 * Builds the line layers for paths, roads and boundaries from a palette. Each road layer picks its
 * features by class from the shared vector source, and its colours come from the palette, so
 * light, dark and night maps differ in paint alone. Primary roads and highways are drawn twice, as
 * a casing and a narrower line above it, and both take their widths from one table. The order of
 * the returned array is the drawing order.
 */
import type { LayerSpecification, LineLayerSpecification } from "@maplibre/maplibre-gl-style-spec";
import { casingRamp, fadeIn, hasClass, mixColors, ROUND_LINE, widthRamp } from "./expressions";
import { VECTOR_SOURCE } from "./ids";
import type { MapPalette } from "./palette";

/**
 * Pairs of zoom and width, in ascending zoom as map expressions require: 2.5 at zoom 13, 7 at zoom
 * 16. Casing and line share the table, so a change here keeps them in step.
 */
const ARTERIAL = [
  [8, 0.5],
  [10, 1.1],
  [13, 2.5],
  [16, 7],
  [18, 12],
] as const;
const HIGHWAY = [
  [6, 0.75],
  [10, 1.75],
  [13, 3.5],
  [16, 8],
  [18, 14],
] as const;

/**
 * Fills in what the road layers have in common, leaving id, filter, paint and minzoom to the
 * caller.
 */
function road(
  layer: Pick<LineLayerSpecification, "id" | "filter" | "paint" | "minzoom">,
): LayerSpecification {
  return {
    type: "line",
    source: VECTOR_SOURCE,
    "source-layer": "transportation",
    layout: ROUND_LINE,
    ...layer,
  };
}

/** Layers from paths to motorways; the more important roads lie on top. */
export function roadLayers(palette: MapPalette): LayerSpecification[] {
  const { background, road: roadColor, roadMinor } = palette;
  // The palette has no role for collectors; halfway between minor and main roads, they follow both
  // when a scheme changes.
  const collectorColor = mixColors(roadMinor, roadColor, 0.5);
  // Each casing must come before its line, or it would cover it. Highway casings come after
  // arterial lines, so a highway keeps its outline where it crosses a primary road. Paths have
  // butt caps because round ones would lengthen the dashes into the gaps; their filter also drops
  // tunnels, platforms, corridors and anything that isn't a line.
  return [
    {
      id: "path",
      type: "line",
      source: VECTOR_SOURCE,
      "source-layer": "transportation",
      minzoom: 14,
      filter: [
        "all",
        hasClass("path", "track"),
        ["match", ["geometry-type"], ["LineString", "MultiLineString"], true, false],
        ["!=", ["get", "brunnel"], "tunnel"],
        ["match", ["get", "subclass"], ["platform", "corridor"], false, true],
      ],
      layout: { "line-cap": "butt", "line-join": "round" },
      paint: {
        "line-color": fadeIn(background, palette.path, [14, 16], 0.35),
        "line-width": widthRamp(
          [
            [14, 0.75],
            [16, 1.25],
            [18, 2.5],
          ],
          ["case", ["==", ["get", "class"], "track"], 1.5, 1],
        ),
        "line-dasharray": [3, 2],
      },
    },
    road({
      id: "road-minor",
      minzoom: 12,
      filter: hasClass("minor", "service", "residential"),
      paint: {
        "line-color": fadeIn(background, roadMinor, [12, 16], 0.35),
        "line-width": widthRamp([
          [12, 0.4],
          [14, 1],
          [16, 3.5],
          [18, 8],
        ]),
      },
    }),
    road({
      id: "road-collector",
      minzoom: 9,
      filter: hasClass("secondary", "tertiary"),
      paint: {
        "line-color": fadeIn(background, collectorColor, [10, 15], 0.55),
        "line-width": widthRamp([
          [9, 0.4],
          [12, 0.9],
          [14, 2],
          [16, 5],
          [18, 10],
        ]),
      },
    }),
    road({
      id: "road-arterial-casing",
      filter: hasClass("primary"),
      paint: {
        "line-color": palette.roadCasing,
        "line-width": casingRamp(ARTERIAL),
      },
    }),
    road({
      id: "road-arterial",
      filter: hasClass("primary"),
      paint: {
        "line-color": roadColor,
        "line-width": widthRamp(ARTERIAL),
      },
    }),
    road({
      id: "road-highway-casing",
      filter: hasClass("motorway", "trunk"),
      paint: {
        "line-color": palette.roadHighwayCasing,
        "line-width": casingRamp(HIGHWAY),
      },
    }),
    road({
      id: "road-highway",
      filter: hasClass("motorway", "trunk"),
      paint: {
        "line-color": palette.roadHighway,
        "line-width": widthRamp(HIGHWAY),
      },
    }),
    {
      id: "boundary",
      type: "line",
      source: VECTOR_SOURCE,
      "source-layer": "boundary",
      filter: ["<=", "admin_level", 4],
      paint: { "line-color": palette.boundary, "line-dasharray": [3, 2], "line-width": 1 },
    },
  ];
}
