/** An arc around a point at (c, c), reaching `halfAngleDeg` to either side of straight up. */
export function arcPath(c: number, r: number, halfAngleDeg: number): string {
  const at = (deg: number) => {
    const rad = (deg * Math.PI) / 180;
    return `${(c + r * Math.sin(rad)).toFixed(2)} ${(c - r * Math.cos(rad)).toFixed(2)}`;
  };
  const isLarge = halfAngleDeg > 90 ? 1 : 0;
  return `M ${at(-halfAngleDeg)} A ${r} ${r} 0 ${isLarge} 1 ${at(halfAngleDeg)}`;
}
