import type { ExpressionSpecification } from "@maplibre/maplibre-gl-style-spec";
import { TRAIL_LINE_WIDTH } from "@/geo/trail/trailConstants";
import { FIRST_LABEL_LAYER_ID } from "@/map/style/ids";
import { Layer } from "@/platform/map";
import { dots } from "./dots";

const DASHES = [1.125, 1.875];
const ROUND = { "line-cap": "round", "line-join": "round" } as const;
// Round caps of transparent lines would overlap visibly.
const JOINED = { "line-join": "round" } as const;

interface Props {
  id: string;
  kind: "solid" | "dashed" | "dotted";
  color: string;
  /** Around dots. */
  casing?: string;
  opacity?: number;
  filter?: ExpressionSpecification;
  /** Hidden layers stay on the map: one that is added later would lie above the others. */
  isShown?: boolean;
}

/** A part of a trail's lines. */
export function WayLayer({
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
    const { layout, ...look } = dots(color, casing, opacity);
    return (
      <Layer
        id={`${id}-dots`}
        beforeId={FIRST_LABEL_LAYER_ID}
        {...props}
        {...look}
        layout={{ ...layout, visibility }}
      />
    );
  }
  const isDashed = kind === "dashed";
  return (
    <Layer
      id={isDashed ? `${id}-dashed-line` : `${id}-line`}
      type="line"
      beforeId={FIRST_LABEL_LAYER_ID}
      {...props}
      layout={{ ...(opacity < 1 && !isDashed ? JOINED : ROUND), visibility }}
      paint={{
        "line-color": color,
        "line-width": TRAIL_LINE_WIDTH,
        "line-opacity": opacity,
        ...(isDashed && { "line-dasharray": DASHES }),
      }}
    />
  );
}
