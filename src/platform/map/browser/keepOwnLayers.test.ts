/*
 * Checks how a new style is merged with the previous one: the `pm-` sources and layers carry over,
 * everything else comes from the new style. Layer ids are written bottom to top.
 */
import { expect, test } from "vitest";
import type { MapStyleSpec } from "@/platform/map/types";
import { keepOwnLayers } from "./keepOwnLayers";

function style(layers: string, sources: string[]): MapStyleSpec {
  return {
    version: 8,
    sources: Object.fromEntries(
      sources.map((id) => [id, { type: "geojson", data: { type: "Point", coordinates: [0, 0] } }]),
    ),
    layers: layers.split(" ").map((id) => ({ id, type: "background" })),
  };
}

// In the first case `pm-dots` goes on top, `pm-near` below `names`, then `pm-trail` below
// `pm-near`, so `hills` ends up under both.
test.each([
  [
    "ground pm-trail pm-near names pm-dots",
    "ground hills names",
    "ground hills pm-trail pm-near names pm-dots",
  ],
  ["ground hills pm-trail", "ground", "ground pm-trail"],
  ["ground names", "ground hills names", "ground hills names"],
])("of %s the style %s keeps the app's own layers: %s", (before, next, kept) => {
  const joined = keepOwnLayers(style(before, ["tiles", "pm-a"]), style(next, ["tiles", "heights"]));
  expect(joined.layers.map(({ id }) => id).join(" ")).toBe(kept);
  // `pm-a` comes from the previous style, `heights` from the next.
  expect(Object.keys(joined.sources).sort()).toEqual(["heights", "pm-a", "tiles"]);
});
