const ARC_MIN_FRAC = 0.15;
const ARC_MAX_FRAC = 0.85;
const GAP_FRAC = 0.06;
const GROWTH = ARC_MAX_FRAC - ARC_MIN_FRAC;

interface SpinnerArc {
  arcLength: number;
  arcStart: number;
  trackLength: number;
  trackStart: number;
}

/**
 * Lengths and positions of the arc and the track. `sweep` runs from 0 to 2: the arc grows up to 1,
 * then shrinks.
 */
export function spinnerArc(circumference: number, sweep: number, anchor: number): SpinnerArc {
  "worklet";
  const grows = sweep < 1;
  const share = grows ? ARC_MIN_FRAC + GROWTH * sweep : ARC_MAX_FRAC - GROWTH * (sweep - 1);
  const arcLength = circumference * share;
  const arcStart = anchor - (grows ? arcLength : circumference * ARC_MAX_FRAC);
  const gap = circumference * GAP_FRAC;
  return {
    arcLength,
    arcStart,
    trackLength: Math.max(0, circumference - arcLength - 2 * gap),
    trackStart: arcStart + arcLength + gap,
  };
}

/** The anchor of the next sweep, so that its arc begins where the last one ended. */
export function nextAnchor(circumference: number, anchor: number): number {
  "worklet";
  return (anchor - circumference * GROWTH + circumference) % circumference;
}
