/*
 * Builds complete Material 3 schemes, either from a seed colour or around the colours that the
 * system supplies. Both ways share one generator, which takes the published roles from the library
 * and derives elevation levels, container surfaces and translucent colours. Schemes of seeds are
 * cached for the life of the module, while those of the system are generated anew on each call.
 */
import {
  argbFromHex,
  CorePalette,
  hexFromArgb,
  Scheme,
  type TonalPalette,
} from "@material/material-color-utilities";
import type { SystemPalettes } from "@/platform/colorScheme/types";
import { parseHex, toHex } from "./colorMath";
import type { GeneratedScheme, SchemeName } from "./types";

/**
 * Tones to read from the source's neutral palette, where 0 is black and 100 is white.
 */
const CONTAINER_TONES = {
  surfaceContainerLowest: { light: 100, dark: 4 },
  surfaceContainerLow: { light: 96, dark: 10 },
  surfaceContainer: { light: 94, dark: 12 },
  surfaceContainerHigh: { light: 92, dark: 17 },
  surfaceContainerHighest: { light: 90, dark: 22 },
  surfaceBright: { light: 98, dark: 24 },
  surfaceDim: { light: 87, dark: 6 },
} as const;

/**
 * Drops the alpha byte. Signed numbers work too, because the library masks out each channel.
 */
const hex = (argb: number) => hexFromArgb(argb).toUpperCase();

function containers(neutral: TonalPalette, name: SchemeName) {
  type Role = keyof typeof CONTAINER_TONES;
  return Object.fromEntries(
    Object.entries(CONTAINER_TONES).map(([role, tone]) => [role, hex(neutral.tone(tone[name]))]),
  ) as Record<Role, string>;
}

/**
 * Mixes each channel in a straight line: a share of 0 gives the base, 1 the other colour. Both
 * must be colours that parseHex can read.
 */
function mix(base: string, over: string, share: number): string {
  const [from, to] = [parseHex(base)!, parseHex(over)!];
  const channel = (at: 0 | 1 | 2) => from[at] + (to[at] - from[at]) * share;
  return toHex([channel(0), channel(1), channel(2)]).toUpperCase();
}

function withAlpha(color: string, alpha: number): string {
  return `rgba(${parseHex(color)!.join(", ")}, ${alpha})`;
}

type PublishedRole = keyof ReturnType<Scheme["toJSON"]>;

/** Generates a scheme from a source colour; `given` colours replace generated ones. */
function generate(source: number, name: SchemeName, given?: Record<string, number>) {
  const core = CorePalette.of(source);
  // The given colours come last, so they win. They are merged before anything is derived, so the
  // elevation levels and disabled colours follow them; the containers and the backdrop still come
  // from the source colour.
  const roles = Object.fromEntries(
    Object.entries({ ...Scheme[name](source).toJSON(), ...given }).map(([role, argb]) => [
      role,
      hex(argb),
    ]),
  ) as Record<PublishedRole, string>;
  const level = (share: number) => mix(roles.surface, roles.primary, share);
  return {
    ...roles,
    elevation: {
      level0: "transparent",
      level1: level(0.05),
      level2: level(0.08),
      level3: level(0.11),
      level4: level(0.12),
      level5: level(0.14),
    },
    ...containers(core.n1, name),
    surfaceTint: roles.primary,
    surfaceDisabled: withAlpha(roles.onSurface, 0.12),
    onSurfaceDisabled: withAlpha(roles.onSurface, 0.38),
    backdrop: withAlpha(hex(core.n2.tone(20)), 0.4),
  };
}

/**
 * The key is the seed's text as written, so "#005cbd" and "#005CBD" are separate entries. Callers
 * share the cached objects and must not change them.
 */
const schemes = new Map<string, Record<SchemeName, GeneratedScheme>>();

/** The Material 3 scheme of a seed colour, cached. */
export function getGeneratedScheme(seed: string, name: SchemeName): GeneratedScheme {
  let both = schemes.get(seed);
  if (!both) {
    const source = argbFromHex(seed);
    // Both schemes are made at once, so a later switch between light and dark finds its scheme
    // ready.
    both = { light: generate(source, "light"), dark: generate(source, "dark") };
    schemes.set(seed, both);
  }
  return both[name];
}

/** Adds the roles that the system lacks, generated from its primary colour in the light scheme. */
export function completeSystemScheme(palettes: SystemPalettes, name: SchemeName): GeneratedScheme {
  return generate(palettes.light.primary, name, palettes[name]);
}
