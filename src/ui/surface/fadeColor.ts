const SIX_DIGITS = /^#[0-9a-f]{6}$/i;

/** Colour of a scroll fade; null on a transparent background. */
export function fadeColor(
  given: string | undefined,
  surface: string,
  opaqueBackground: string,
): string | null {
  const color = given ?? (surface === "transparent" ? opaqueBackground : surface);
  return SIX_DIGITS.test(color) ? color : null;
}
