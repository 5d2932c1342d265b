/*
 * Derives variants and accent colours from a finished palette without changing it. `toAmoled`
 * replaces the surfaces, `ensureSecondaryContrast` shifts or outlines a container that blends into
 * the cards, and `resolveBrandColors` picks the two trail colours. Apply `toAmoled` before the
 * contrast repair, which measures against a surface that it replaces. A palette that needs no
 * repair comes back as the same object, so the cache of trail colours still finds it.
 */
import {
  colorChroma,
  colorDifference,
  contrastRatio,
  hslToHex,
  parseHex,
  rgbToHsl,
  toHex,
} from "./colorMath";
import type { M3Colors } from "./types";

/** The palette on pure black, for AMOLED displays. */
export function toAmoled(palette: M3Colors): M3Colors {
  return {
    ...palette,
    background: "#000000",
    surface: "#000000",
    surfaceContainerLowest: "#000000",
    surfaceContainerLow: "#070707",
    surfaceContainer: "#0c0c0c",
    surfaceContainerHigh: "#121212",
    surfaceContainerHighest: "#171717",
    elevation: {
      level0: "transparent",
      level1: "#070707",
      level2: "#0c0c0c",
      level3: "#121212",
      level4: "#171717",
      level5: "#1c1c1c",
    },
    dark: true,
    amoled: true,
  };
}

/** Minimum contrast of `secondaryContainer` with the cards below it. */
const MIN_CONTRAST = 1.2;
/** Contrast after a repair. */
const REPAIRED_CONTRAST = 1.35;
/** Minimum contrast of text with its background. */
export const TEXT_CONTRAST = 4.5;
const LIGHTNESS_STEP = 0.002;
const MAX_LIGHTNESS_CHANGE = 0.6;

/**
 * A lighter or darker `secondaryContainer` with enough contrast; null if text on it would be hard to
 * read or it would hardly stand out from the surface.
 */
function shiftedContainer(palette: M3Colors, direction: 1 | -1): string | null {
  const { secondaryContainer, surfaceContainerHigh, onSecondaryContainer } = palette;
  // The `!` relies on the caller, which returns early if this colour can't be parsed.
  const [h, s, l] = rgbToHsl(parseHex(secondaryContainer)!);
  const surface = parseHex(palette.surface) ? palette.surface : palette.background;
  for (let step = LIGHTNESS_STEP; step <= MAX_LIGHTNESS_CHANGE; step += LIGHTNESS_STEP) {
    const lightness = l + direction * step;
    if (lightness < 0.02 || lightness > 0.98) return null;
    const candidate = hslToHex([h, s, lightness]);
    // The first shade to reach 1.35 decides. If it fails the checks below, the direction is given
    // up instead of searched further.
    if (contrastRatio(candidate, surfaceContainerHigh) < REPAIRED_CONTRAST) continue;
    const readable = contrastRatio(onSecondaryContainer, candidate) >= TEXT_CONTRAST;
    return readable && contrastRatio(candidate, surface) >= MIN_CONTRAST ? candidate : null;
  }
  return null;
}

/** Repairs palettes whose `secondaryContainer` hardly stands out from the cards below it. */
export function ensureSecondaryContrast(palette: M3Colors): M3Colors {
  const { secondaryContainer, surfaceContainerHigh, onSecondaryContainer } = palette;
  // A palette with a shifted container has at least 1.35 here, so a second pass returns it
  // untouched.
  if (contrastRatio(secondaryContainer, surfaceContainerHigh) >= MIN_CONTRAST) return palette;
  if (!parseHex(secondaryContainer)) return palette;
  const lighter = shiftedContainer(palette, 1);
  const darker = shiftedContainer(palette, -1);
  const textContrast = (color: string) => contrastRatio(onSecondaryContainer, color);
  // With two candidates the one with the better text contrast wins, and a tie goes to the lighter.
  // With none, the palette gets an outline instead.
  const better =
    lighter && darker
      ? textContrast(darker) > textContrast(lighter)
        ? darker
        : lighter
      : (lighter ?? darker);
  return better
    ? { ...palette, secondaryContainer: better }
    : { ...palette, secondaryOutline: palette.secondary };
}

const FROST_ALPHA = "ef";

/** Tint of frosted panels: `secondaryContainer` with half its saturation. */
export function frostedTint({ secondaryContainer }: M3Colors): string {
  const [r, g, b] = parseHex(secondaryContainer) ?? [0, 0, 0];
  const luma = 0.299 * r + 0.587 * g + 0.114 * b;
  // Example: (200, 100, 50) has a luma of 124.2 and becomes about (162, 112, 87). Greys stay as
  // they are.
  const halfway = (channel: number) => channel + (luma - channel) * 0.5;
  return toHex([halfway(r), halfway(g), halfway(b)]) + FROST_ALPHA;
}

/** The colours that mark the start and the end of a trail. */
export interface BrandColors {
  trailStart: string;
  trailEnd: string;
}

const MIN_CHROMA = 12;
const MIN_GAIN = 5;
type EndpointRole = "primary" | "tertiary" | "secondary" | "error";

function pickEndpointColors(palette: M3Colors): BrandColors {
  const roles: EndpointRole[] = ["tertiary", "secondary", "error"];
  const colorful = roles.filter((role) => colorChroma(palette[role]) >= MIN_CHROMA);
  const difference = (a: EndpointRole, b: EndpointRole) => colorDifference(palette[a], palette[b]);
  // The smallest distance among the two ends and the primary colour, so one close pair spoils a
  // combination. `Infinity` drops the comparison of primary with itself.
  const separation = (a: EndpointRole, b: EndpointRole) =>
    Math.min(
      a === "primary" ? Infinity : difference("primary", a),
      difference("primary", b),
      difference(a, b),
    );

  // Primary steps in where neither tertiary nor secondary has enough chroma.
  let start: EndpointRole = colorful.find((role) => role !== "error") ?? "primary";
  let end: EndpointRole = "error";
  const base = separation(start, end);
  let best = base;
  for (const a of colorful) {
    for (const b of colorful) {
      const found = a === b ? 0 : separation(a, b);
      // A pair must beat the default by more than 5: with a base of 20, 24 is ignored, and 26 wins
      // until a pair above 26 turns up.
      if (found > best && found > base + MIN_GAIN) [start, end, best] = [a, b, found];
    }
  }
  return { trailStart: palette[start], trailEnd: palette[end] };
}

/**
 * Keyed by palette object, so an entry can be freed with its palette; an equal copy is computed
 * anew.
 */
const brandColors = new WeakMap<M3Colors, BrandColors>();

export function resolveBrandColors(palette: M3Colors): BrandColors {
  if (palette.nightMode) return { trailStart: palette.primary, trailEnd: palette.primary };
  const known = brandColors.get(palette) ?? pickEndpointColors(palette);
  brandColors.set(palette, known);
  return known;
}
