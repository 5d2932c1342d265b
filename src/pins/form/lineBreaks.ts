/** Tolerance for widths that were rounded to whole pixels. */
const ROUNDING_PX = 2;

/** For each of these widths in a wrapping row: whether the next item is on the same line. */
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
