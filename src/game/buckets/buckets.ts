/*
 * Defines how accuracy buckets look: their order, icons, text keys, colours and fills. Names can
 * be coloured by tone through `bucketColor`, while zones share one colour and differ by opacity
 * through `bucketFill`.
 */
import type { TextKey } from "@/i18n";
import { type BucketTone, getBucketTone, type AccuracyBucket } from "@/rules/guessScoring";
import type { M3Colors } from "@/theme/types";
import type { GlyphName } from "@/ui/icons/FaIcon";

/** From best to worst. */
export const BUCKET_ORDER = ["hit", "veryClose", "close", "far", "wayOff"] as const;

export const BUCKET_ICON: Record<AccuracyBucket, GlyphName> = {
  hit: "bullseye",
  veryClose: "circle-dot",
  close: "fire",
  far: "snowflake",
  wayOff: "circle-xmark",
};

/**
 * `satisfies` demands a key for each bucket but keeps the literal types, which a plain `Record`
 * annotation would widen to `TextKey`.
 */
export const BUCKET_LABEL_KEY = {
  hit: "gameMode.bucketHit",
  veryClose: "gameMode.bucketVeryClose",
  close: "gameMode.bucketClose",
  far: "gameMode.bucketFar",
  wayOff: "gameMode.bucketWayOff",
} as const satisfies Record<AccuracyBucket, TextKey>;

/** Opacity of the zones; the last one is only outlined. */
const BUCKET_FILL_OPACITY: Record<AccuracyBucket, number> = {
  hit: 1,
  veryClose: 0.55,
  close: 0.25,
  far: 0.05,
  wayOff: 0,
};
export const BUCKET_OUTLINE_OPACITY = 0.4;
export const BUCKET_OUTLINE_WIDTH = 2;
export const ZONE_CORNER_RADIUS = 3;
const BUCKET_LABEL_DIM_OPACITY = 0.55;

const TONE_ROLES = {
  success: "primary",
  accent: "tertiary",
  neutral: "onSurface",
  warning: "secondary",
  error: "error",
} as const satisfies Record<BucketTone, keyof M3Colors>;

/**
 * Goes from bucket to tone to colour role: a bucket with the tone "warning" gets
 * `colors.secondary`.
 */
export function bucketColor(bucket: AccuracyBucket, colors: M3Colors): string {
  return colors[TONE_ROLES[getBucketTone(bucket)]];
}

interface BucketFill {
  color: string;
  opacity: number;
  outlined: boolean;
}

export function bucketFill(bucket: AccuracyBucket, colors: M3Colors): BucketFill {
  const opacity = BUCKET_FILL_OPACITY[bucket];
  // The outline follows from the opacity: "close" gives 0.25 without an outline, "wayOff" gives 0
  // with one. Any other opacity for "wayOff" would drop its outline.
  return { color: colors.primary, opacity, outlined: opacity === 0 };
}

/** Colour of a bucket's name or icon. It is the same for all buckets; the current one is opaque. */
export function bucketLabelColor(_bucket: AccuracyBucket, colors: M3Colors, isCurrent: boolean) {
  return { color: colors.primary, opacity: isCurrent ? 1 : BUCKET_LABEL_DIM_OPACITY };
}
