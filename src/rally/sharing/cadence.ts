import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { RallyUpdateProfile } from "@/rules/rally";

/** Phones deliver a little early now and then. */
const DUE_FACTOR = 0.8;

interface Batch {
  profile: RallyUpdateProfile;
  /** Since the others last got a position. */
  elapsedMs: number;
  /** Where that was. */
  from: LatLng | null;
  at: LatLng;
  accuracyM: number | null | undefined;
}

/** How long a newly arrived position still waits; 0 when it is shared at once, as one of a move is. */
export function waitMs({ profile, elapsedMs, from, at, accuracyM }: Batch): number {
  const leftMs = profile.intervalMs * DUE_FACTOR - elapsedMs;
  if (leftMs <= 0) return 0;
  const farM = Math.max(profile.distanceM, 2 * (accuracyM ?? 0));
  const hasMoved = profile.distanceM > 0 && from !== null && distanceBetween(from, at) >= farM;
  return hasMoved ? 0 : leftMs;
}
