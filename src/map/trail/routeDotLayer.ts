import { FIRST_LABEL_LAYER_ID } from "@/map/style/ids";
import type { LayerProps } from "@/platform/map/types";

/** Diameter of the dot in the image "route-dot". */
const IMAGE_DOT_DIAMETER = 7;
const DOT_DIAMETER = 5;
const CASING_WIDTH = 1.5;

interface Look {
  opacity?: number;
  /** Colour of an outline that sets the dots off from the map's own lines. */
  casing?: string | undefined;
}

/** Layer that draws the lines of its source as dots. */
export function routeDotLayer(
  id: string,
  color: string,
  { opacity = 1, casing }: Look = {},
): Extract<LayerProps, { type: "symbol" }> {
  return {
    id,
    type: "symbol",
    beforeId: FIRST_LABEL_LAYER_ID,
    layout: {
      "symbol-placement": "line",
      "symbol-spacing": 10,
      "icon-image": "route-dot",
      "icon-size": DOT_DIAMETER / IMAGE_DOT_DIAMETER,
      "icon-allow-overlap": true,
      "icon-ignore-placement": true,
      "icon-rotation-alignment": "map",
      "icon-pitch-alignment": "map",
    },
    paint: {
      "icon-color": color,
      "icon-opacity": opacity,
      ...(casing !== undefined && {
        "icon-halo-color": casing,
        "icon-halo-width": CASING_WIDTH,
      }),
    },
  };
}
