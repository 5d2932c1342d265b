export const FIGURE8_WIDTH = 220;
export const FIGURE8_HEIGHT = 110;
const SEGMENTS = 96;

/** A point on the figure eight; `progress` is 0 to 1 for one round. */
export function figureEightPoint(progress: number): { x: number; y: number } {
  "worklet";
  const angle = progress * 2 * Math.PI;
  return {
    x: (FIGURE8_WIDTH / 2) * (1 + Math.sin(angle)),
    y: (FIGURE8_HEIGHT / 2) * (1 + Math.sin(2 * angle)),
  };
}

export const FIGURE8_PATH = Array.from({ length: SEGMENTS + 1 }, (_, index) => {
  const { x, y } = figureEightPoint(index / SEGMENTS);
  return `${index === 0 ? "M" : "L"}${x.toFixed(2)} ${y.toFixed(2)}`;
}).join("");
