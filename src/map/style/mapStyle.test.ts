/*
 * Checks the map style as a whole for each scheme and basemap: validity, layer order, and contrast
 * of labels and corrected colours. A separate test holds the night palette to red, and the last
 * group evaluates label expressions as the map would, without drawing one. The tests build style
 * and palette afresh, so they share no state and can run in any order.
 */
import { createExpression, validateStyleMin } from "@maplibre/maplibre-gl-style-spec";
import { expect, test } from "vitest";
import { contrastRatio, parseHex, withContrast } from "@/theme/colorMath";
import { buildMonochromeMapStyle } from "./buildMonochromeMapStyle";
import { FIRST_LABEL_LAYER_ID } from "./ids";
import { type MapBasemap, mapPalette, type MapScheme } from "./palette";

/**
 * Three schemes times two basemaps give six pairs, and each pair fills the two %s of a test title.
 */
const LOOKS = (["light", "dark", "night"] as const).flatMap((scheme) =>
  (["standard", "terrain"] as const).map((basemap): [MapScheme, MapBasemap] => [scheme, basemap]),
);

test.each(LOOKS)("the %s %s style is valid and its labels are readable", (scheme, basemap) => {
  const style = buildMonochromeMapStyle(scheme, basemap);
  expect(validateStyleMin(style)).toEqual([]);
  // The app's own layers are inserted here: below all labels and above everything else.
  const firstLabel = style.layers.findIndex(({ id }) => id === FIRST_LABEL_LAYER_ID);
  // The first symbol layer of any kind must be this one; a symbol layer placed earlier would end
  // up below the app's own layers.
  expect(style.layers.findIndex(({ type }) => type === "symbol")).toBe(firstLabel);

  const { label, roadLabel, labelHalo, background } = mapPalette(scheme, basemap);
  for (const ink of [label, roadLabel]) {
    // The halo directly surrounds the letters, so its limit is stricter than the one for the
    // background.
    expect(contrastRatio(ink, labelHalo)).toBeGreaterThan(3.9);
    expect(contrastRatio(ink, background)).toBeGreaterThan(3);
  }
});

test.each(LOOKS)("corrected colours contrast with the %s %s map", (scheme, basemap) => {
  const { background } = mapPalette(scheme, basemap);
  for (const color of ["#ffb4ab", "#ba1a1a", "#e2a06c", "#ffffff", "#000000"]) {
    // White and black are the extremes: white hardly differs from the light background #E9E9E7, so
    // it passes only if withContrast changes it.
    expect(contrastRatio(withContrast(color, background, 3), background)).toBeGreaterThanOrEqual(3);
  }
});

test("the night style has shades of red only", () => {
  for (const color of Object.values(mapPalette("night", "terrain"))) {
    const [red, green, blue] = parseHex(color)!;
    // White becomes 220, 38, 38 at night, and 38 is below 220 / 5 = 44; the margin leaves room for
    // rounding in darker shades.
    expect(Math.max(green, blue)).toBeLessThanOrEqual(red / 5);
  }
  const { roadMinor, background } = mapPalette("night");
  expect(contrastRatio(roadMinor, background)).toBeGreaterThan(1.4);
  const parks = buildMonochromeMapStyle("night").layers.find(({ id }) => id === "poi-park");
  // This also fails if the layer is missing, since undefined matches no object.
  expect(parks?.paint).toMatchObject({ "icon-opacity": 0 });
});

function textOf(layerId: string, properties: object): unknown {
  const layer = buildMonochromeMapStyle("light").layers.find(({ id }) => id === layerId);
  const field = layer?.type === "symbol" ? layer.layout?.["text-field"] : undefined;
  const expression = createExpression(field, `${layerId}.layout.text-field`);
  if (expression.result !== "success") throw new Error("unreadable");
  // Zoom is fixed at 14, so the results hold for that zoom.
  return expression.value.evaluate({ zoom: 14 }, { type: 2, properties: { ...properties } });
}

// "US:NY" yields the prefix NY, while the longer "US:NY:1" leaves the bare number. A numeric ref
// must come out as a string, because toBe doesn't convert.
test.each([
  ["road-shields", { network: "us-interstate", ref: "5" }, "I-5"],
  ["road-shields", { network: "us-highway", ref: "50" }, "US 50"],
  ["road-shields", { network: "us-state", route_1_network: "US:NY", ref: "17" }, "NY 17"],
  ["road-shields", { network: "us-state", route_1_network: "US:NY:1", ref: "17" }, "17"],
  ["road-shields", { ref: 13 }, "13"],
  ["place-labels", { name: "Wien", "name:en": "Vienna" }, "Vienna"],
  ["place-labels", { name: "Vaduz" }, "Vaduz"],
])("on %s, %j reads %s", (layer, properties, text) => {
  expect(textOf(layer, properties)).toBe(text);
});
