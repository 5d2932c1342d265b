const LOBES = 9;
const LOBE_DEPTH = 0.09;
const SEGMENTS = LOBES * 6;

interface CookieCircle {
  cx: number;
  cy: number;
  radius: number;
}

/** The circle whose edge sweeps from the window's top edge to its right edge. */
export function cookieCircle(width: number, height: number): CookieCircle {
  const cy = 0.85 * height;
  const cx = (0.96 * width ** 2 + 0.25 * height ** 2 - height * cy) / (1.6 * width);
  return { cx, cy, radius: Math.hypot(cx - 0.2 * width, cy) };
}

/** Half the width of the shape, lobes included. */
export function cookieReach(radius: number): number {
  return radius * (1 + LOBE_DEPTH);
}

/** A circle with nine soft lobes around the origin, as a path. */
export function cookiePath(radius: number): string {
  const step = (2 * Math.PI) / SEGMENTS;
  const at = (angle: number) => {
    const r = radius * (1 + LOBE_DEPTH * Math.cos(LOBES * angle));
    const slope = -radius * LOBE_DEPTH * LOBES * Math.sin(LOBES * angle);
    const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
    return {
      x: r * cos,
      y: r * sin,
      dx: slope * cos - r * sin,
      dy: slope * sin + r * cos,
    };
  };
  const pair = (x: number, y: number) => `${x.toFixed(2)},${y.toFixed(2)}`;
  const begin = at(0);
  const parts = ["M", pair(begin.x, begin.y)];
  for (let segment = 0; segment < SEGMENTS; segment++) {
    const from = at(segment * step);
    const to = at((segment + 1) * step);
    const third = step / 3;
    parts.push(
      "C",
      pair(from.x + from.dx * third, from.y + from.dy * third),
      pair(to.x - to.dx * third, to.y - to.dy * third),
      pair(to.x, to.y),
    );
  }
  return [...parts, "Z"].join(" ");
}
