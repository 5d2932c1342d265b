import type { LayoutChangeEvent } from "react-native";

/** A header element that the status pill keeps clear of, in the pill's container. */
export interface ObstacleFrame {
  x: number;
  width: number;
}

/** Placeholder for an element before its first layout. */
export const EMPTY_FRAME: ObstacleFrame = { x: 0, width: 0 };

export function frameOf(event: LayoutChangeEvent): ObstacleFrame {
  const { x, width } = event.nativeEvent.layout;
  return { x, width };
}

/** Centres the pill between the obstacles; compact if its full width doesn't fit. */
export function resolvePillPlacement(
  containerWidth: number,
  obstacles: readonly ObstacleFrame[],
  fullWidth: number,
  compactWidth: number,
  gap: number,
): { left: number; compact: boolean } {
  const center = containerWidth / 2;
  let spanLeft = 0;
  let spanRight = containerWidth;
  for (const { x, width } of obstacles) {
    if (width <= 0) continue;
    if (x + width / 2 < center) spanLeft = Math.max(spanLeft, x + width + gap);
    else spanRight = Math.min(spanRight, x - gap);
  }
  for (const width of [fullWidth, compactWidth]) {
    if (spanRight - spanLeft < width) continue;
    const left = Math.min(Math.max(center - width / 2, spanLeft), spanRight - width);
    return { left, compact: width === compactWidth };
  }
  return { left: spanLeft, compact: true };
}
