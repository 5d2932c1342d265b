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
    // Measured widths are rounded.
    const fits = end + gap + next <= room + 0.5;
    end = fits ? end + gap : 0;
    return fits;
  });
}
