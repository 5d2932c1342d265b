import { WALKING_MPS } from "@/location/standpoint";
import { MOVING_MPS } from "./speed";

/** When the user will be there. */
export type EtaState =
  | { kind: "none" }
  | { kind: "arrived"; speedMps: number }
  | { kind: "computed"; seconds: number; arrivesAtMs: number; speedMps: number };

/**
 * Somebody who stands still is taken to walk on soon. On wheels the speed of a moment says less than
 * the route's own.
 */
export function estimateArrival(
  distanceM: number,
  speedMps: number,
  nowMs: number,
  plannedMps: number | null = null,
): EtaState {
  const isMoving = speedMps >= MOVING_MPS;
  const seconds = distanceM / (plannedMps ?? (isMoving ? speedMps : WALKING_MPS));
  return {
    kind: "computed",
    seconds,
    arrivesAtMs: nowMs + seconds * 1000,
    speedMps: isMoving ? speedMps : 0,
  };
}

export function arrived(speedMps: number): EtaState {
  return { kind: "arrived", speedMps: speedMps >= MOVING_MPS ? speedMps : 0 };
}

export function etaPrefix(seconds: number): "<" | "~" | "" {
  if (seconds < 60) return "<";
  return seconds < 90 ? "~" : "";
}

function speedBucket(speedMps: number): string {
  return speedMps < 5 ? `a${Math.round(speedMps * 10)}` : `b${Math.round(speedMps * 2)}`;
}

/** Changes whenever a person could read something new. */
export function etaSignature(eta: EtaState): string {
  if (eta.kind === "none") return "n";
  if (eta.kind === "arrived") return `a|s${speedBucket(eta.speedMps)}`;
  const minutes = `c${Math.round(eta.seconds / 60)}${etaPrefix(eta.seconds)}`;
  const arrivalMinute = Math.floor(eta.arrivesAtMs / 60_000);
  return `${minutes}|s${speedBucket(eta.speedMps)}|${arrivalMinute}`;
}
