/** Measured widths are whole pixels: each part may be half of one wider than it is, the room narrower. */
const ROUNDING_PX = 2;

/**
 * For things of these widths, laid out one after another in lines as wide as the room: whether the
 * next one stands on the same line.
 */
export function staysWithNext(widths: readonly number[], room: number, gap: number): boolean[] {
  let end = 0;
  return widths.map((width, index) => {
    end += width;
    const next = widths[index + 1];
    if (next === undefined) return false;
    const fits = end + gap + next <= room + ROUNDING_PX;
    end = fits ? end + gap : 0;
    return fits;
  });
}
