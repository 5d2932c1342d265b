import type { LayerProps } from "@/platform/map/types";

/** The picture of the dot has this diameter. */
const PICTURE_SIZE = 7;
const DOT_SIZE = 5;

type Look = Pick<Extract<LayerProps, { type: "symbol" }>, "type" | "layout" | "paint">;

/** A line of dots. A casing keeps them apart from the map's own lines. */
export function dots(color: string, casing?: string, opacity = 1): Look {
  return {
    type: "symbol",
    layout: {
      "symbol-placement": "line",
      "symbol-spacing": 10,
      "icon-image": "route-dot",
      "icon-size": DOT_SIZE / PICTURE_SIZE,
      "icon-allow-overlap": true,
      "icon-ignore-placement": true,
      "icon-rotation-alignment": "map",
      "icon-pitch-alignment": "map",
    },
    paint: {
      "icon-color": color,
      "icon-opacity": opacity,
      ...(casing !== undefined && { "icon-halo-color": casing, "icon-halo-width": 1.5 }),
    },
  };
}
