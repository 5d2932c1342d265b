const SIX_DIGITS = /^#[0-9a-f]{6}$/i;

/** The colour that a scrolling area fades into; null where nothing opaque lies behind it. */
export function fadeColor(
  given: string | undefined,
  surface: string,
  opaqueBackground: string,
): string | null {
  const color = given ?? (surface === "transparent" ? opaqueBackground : surface);
  return SIX_DIGITS.test(color) ? color : null;
}
