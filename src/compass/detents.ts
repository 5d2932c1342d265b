import { signedAngularDelta } from "@/geo/bearings";

/** The marks of the dial that play haptics, the strongest first. */
export type DetentTier = "cardinal" | "major" | "minor" | "ultraMinor";

interface Detent {
  /** 0 up to 360. */
  deg: number;
  tier: DetentTier;
}

const TIERS: readonly DetentTier[] = ["cardinal", "major", "minor", "ultraMinor"];
const NO_TURN_DEG = 0.001;

function tierOf(deg: number): number {
  "worklet";
  if (deg % 90 === 0) return 0;
  if (deg % 30 === 0) return 1;
  return deg % 10 === 0 ? 2 : 3;
}

/**
 * The strongest mark between two headings in [0, 360), both ends included; of equal ones the first
 * that the turn met. Every second degree counts only on a dial that shows these marks.
 */
export function crossedDetent(
  fromDeg: number,
  toDeg: number,
  withUltraMinor: boolean,
): Detent | null {
  "worklet";
  const turnDeg = signedAngularDelta(fromDeg, toDeg);
  if (Math.abs(turnDeg) < NO_TURN_DEG) return null;
  const endDeg = fromDeg + turnDeg;
  const step = Math.sign(turnDeg);
  const first = step > 0 ? Math.ceil(fromDeg) : Math.floor(fromDeg);
  const last = step > 0 ? Math.floor(endDeg) : Math.ceil(endDeg);
  let best = TIERS.length;
  let bestDeg = 0;
  for (let deg = first; step > 0 ? deg <= last : deg >= last; deg += step) {
    if (deg % 10 !== 0 && (!withUltraMinor || deg % 2 !== 0)) continue;
    const tier = tierOf(deg);
    if (tier >= best) continue;
    best = tier;
    bestDeg = (deg + 360) % 360;
  }
  const tier = TIERS[best];
  return tier ? { deg: bestDeg, tier } : null;
}
