import type { ExpressionSpecification } from "@maplibre/maplibre-gl-style-spec";
import { TRAIL_LINE_WIDTH } from "@/map/markers/trailLook";
import { ROUND_LINE } from "@/map/style/expressions";
import { FIRST_LABEL_LAYER_ID } from "@/map/style/ids";
import { Layer } from "@/platform/map";
import { routeDotLayer } from "./routeDotLayer";

/** Dash and gap in line widths. */
const DASHES = [1.125, 1.875];
// Without round caps, which would overlap visibly on transparent lines.
const ROUND_JOINS = { "line-join": "round" } as const;

interface Props {
  id: string;
  kind: "solid" | "dashed" | "dotted";
  color: string;
  /** Outline colour of dots. */
  casing?: string;
  opacity?: number;
  filter?: ExpressionSpecification;
  /** Hidden layers stay on the map, since a layer added later would lie above the others. */
  isShown?: boolean;
}

/** One map layer of a trail. */
export function TrailLayer({
  id,
  kind,
  color,
  casing,
  opacity = 1,
  isShown = true,
  ...props
}: Props) {
  const visibility = isShown ? "visible" : "none";
  if (kind === "dotted") {
    const dots = routeDotLayer(`${id}-dots`, color, { opacity, casing });
    return <Layer {...props} {...dots} layout={{ ...dots.layout, visibility }} />;
  }
  const isDashed = kind === "dashed";
  return (
    <Layer
      id={isDashed ? `${id}-dashed-line` : `${id}-line`}
      type="line"
      beforeId={FIRST_LABEL_LAYER_ID}
      {...props}
      layout={{ ...(opacity < 1 && !isDashed ? ROUND_JOINS : ROUND_LINE), visibility }}
      paint={{
        "line-color": color,
        "line-width": TRAIL_LINE_WIDTH,
        "line-opacity": opacity,
        ...(isDashed && { "line-dasharray": DASHES }),
      }}
    />
  );
}
