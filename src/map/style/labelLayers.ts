/*
 * Builds the symbol layers that lie on top of the map: street names, places, parks and road
 * shields. Two local builders hold what street names and place names have in common, and the
 * returned array fixes the stacking. Filters and texts are style expressions that MapLibre
 * evaluates per feature, not code that runs here.
 */
import type {
  ExpressionSpecification,
  LayerSpecification,
  SymbolLayerSpecification,
} from "@maplibre/maplibre-gl-style-spec";
import { hasClass, linear } from "./expressions";
import { FIRST_LABEL_LAYER_ID, VECTOR_SOURCE } from "./ids";
import type { MapPalette } from "./palette";

const REGULAR = ["Google Sans Flex Regular"];
const BOLD = ["Google Sans Flex Bold"];
/**
 * Prefers the English name and falls back to the local one.
 */
const NAME: ExpressionSpecification = ["coalesce", ["get", "name:en"], ["get", "name"]];
/** Sort key of places: lower ranks first, places without a rank last. */
const RANK: ExpressionSpecification = ["coalesce", ["get", "rank"], 99];

interface NameLayer extends Pick<SymbolLayerSpecification, "id" | "minzoom"> {
  classes: string[];
  size: ExpressionSpecification;
  opacity?: number;
  /**
   * Extra layout entries, read by `placeNames` only.
   */
  layout?: SymbolLayerSpecification["layout"];
}

export function labelLayers(palette: MapPalette, isNight: boolean): LayerSpecification[] {
  // Shared text paint. `roadNames` spreads it first and then replaces the colour, so the order of
  // those entries matters.
  const label = {
    "text-color": palette.label,
    "text-halo-color": palette.labelHalo,
    "text-halo-width": 1.2,
  };

  // Names run along the line and turn with the map, but face the viewer when it is tilted.
  // Features without a `name` are filtered out, even if they have an English one.
  const roadNames = ({
    id,
    minzoom,
    classes,
    size,
    opacity = 1,
  }: NameLayer): LayerSpecification => ({
    id,
    type: "symbol",
    source: VECTOR_SOURCE,
    "source-layer": "transportation_name",
    minzoom,
    filter: ["all", hasClass(...classes), ["has", "name"]],
    layout: {
      "text-field": NAME,
      "text-font": REGULAR,
      "text-size": size,
      "symbol-placement": "line",
      "symbol-spacing": 300,
      "text-rotation-alignment": "map",
      "text-pitch-alignment": "viewport",
      "text-max-angle": 30,
      "text-padding": 4,
    },
    paint: { ...label, "text-color": palette.roadLabel, "text-opacity": opacity },
  });

  // `minzoom` is left out of the layer entirely when it is not given, as for cities. The extra
  // layout is spread last and can override the defaults. The sort key places low ranks first, so
  // they win when labels collide.
  const placeNames = ({
    id,
    minzoom,
    classes,
    size,
    opacity = 1,
    layout,
  }: NameLayer): LayerSpecification => ({
    id,
    type: "symbol",
    source: VECTOR_SOURCE,
    "source-layer": "place",
    ...(minzoom !== undefined && { minzoom }),
    filter: hasClass(...classes),
    layout: {
      "text-field": NAME,
      "text-font": REGULAR,
      "text-size": size,
      "symbol-sort-key": RANK,
      ...layout,
    },
    paint: { ...label, "text-opacity": opacity },
  });

  // Later layers are drawn above earlier ones and get their space first when labels collide, so
  // city names beat street names. The layer with `FIRST_LABEL_LAYER_ID` must stay first, because
  // the app inserts its own lines below it. Shields need a `ref` of at most six characters, where
  // a missing length counts as 0; the network "road" passes only on motorways.
  return [
    roadNames({
      id: FIRST_LABEL_LAYER_ID,
      minzoom: 14,
      classes: ["minor", "service", "residential", "path", "track"],
      size: linear([14, 13], [18, 16]),
      opacity: 0.75,
    }),
    {
      id: "poi-park",
      type: "symbol",
      source: VECTOR_SOURCE,
      "source-layer": "poi",
      minzoom: 12,
      filter: hasClass("park"),
      layout: {
        "icon-image": "poi-park",
        "icon-size": linear([12, 0.24], [15, 0.32], [18, 0.42]),
        "text-field": NAME,
        "text-font": REGULAR,
        "text-size": linear([12, 10], [15, 11.5], [18, 13.5]),
        "text-anchor": "left",
        "text-offset": [0.8, 0],
        "text-optional": true,
        "text-max-width": 9,
        "text-padding": 2,
      },
      // The icon has colours of its own, which would be too bright in night mode.
      paint: { ...label, "icon-opacity": isNight ? 0 : 1 },
    },
    placeNames({
      id: "place-area-labels",
      minzoom: 11,
      classes: ["suburb", "quarter", "neighbourhood"],
      size: linear([11, 10], [16, 12]),
      opacity: 0.75,
      layout: { "text-transform": "uppercase", "text-letter-spacing": 0.08, "text-max-width": 8 },
    }),
    roadNames({
      id: "road-labels-collector",
      minzoom: 13,
      classes: ["secondary", "tertiary"],
      size: linear([13, 13], [18, 17]),
      opacity: 0.75,
    }),
    roadNames({
      id: "road-labels-major",
      minzoom: 12,
      classes: ["motorway", "trunk", "primary"],
      size: linear([12, 13], [18, 17]),
    }),
    placeNames({
      id: "place-hamlet-labels",
      minzoom: 11,
      classes: ["hamlet"],
      size: linear([11, 11], [16, 14]),
      opacity: 0.75,
    }),
    {
      id: "road-shields",
      type: "symbol",
      source: VECTOR_SOURCE,
      "source-layer": "transportation_name",
      minzoom: 7,
      filter: [
        "all",
        ["has", "ref"],
        ["!=", ["get", "subclass"], "junction"],
        ["<=", ["to-number", ["get", "ref_length"], 0], 6],
        [
          "any",
          ["all", ["has", "network"], ["!=", ["get", "network"], "road"]],
          ["==", ["get", "class"], "motorway"],
        ],
      ],
      layout: {
        "symbol-placement": "line",
        "symbol-spacing": 400,
        "icon-rotation-alignment": "viewport",
        "text-rotation-alignment": "viewport",
        "icon-image": "road-shield",
        "icon-text-fit": "both",
        "icon-text-fit-padding": [4, 7, 4, 7],
        "text-field": SHIELD_TEXT,
        "text-font": BOLD,
        "text-size": linear([7, 10], [16, 12]),
      },
      paint: {
        "icon-color": palette.shield,
        "icon-halo-color": palette.shieldOutline,
        "icon-halo-width": 1,
        "text-color": palette.shieldText,
      },
    },
    placeNames({
      id: "place-labels",
      classes: ["city", "town", "village"],
      size: linear([6, 14], [12, 18]),
    }),
  ];
}

/**
 * This and the two constants below are initialised after `labelLayers` is defined, which works
 * because the function reads `SHIELD_TEXT` only when called. Among themselves they must keep their
 * order.
 */
const REF: ExpressionSpecification = ["to-string", ["get", "ref"]];
/** Network of a state road, such as "US:CA". */
const STATE_NETWORK: ExpressionSpecification = ["to-string", ["get", "route_1_network"]];

/**
 * The first matching case wins. State roads get their two-letter code only when the network has
 * exactly five characters: "US:CA" sliced from index 3 gives "CA", so ref 1 reads "CA 1". Longer
 * or absent networks fall through to the bare ref.
 */
const SHIELD_TEXT: ExpressionSpecification = [
  "case",
  ["==", ["get", "network"], "us-interstate"],
  ["concat", "I-", REF],
  ["==", ["get", "network"], "us-highway"],
  ["concat", "US ", REF],
  ["all", ["==", ["get", "network"], "us-state"], ["==", ["length", STATE_NETWORK], 5]],
  ["concat", ["slice", STATE_NETWORK, 3], " ", REF],
  REF,
];
