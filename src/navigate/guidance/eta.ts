import { WALKING_MPS } from "@/platform/location/types";
import { MOVING_MPS } from "./speed";

/** Time left until the arrival, and the user's speed. */
export type EtaState =
  | { kind: "none" }
  | { kind: "arrived"; speedMps: number }
  | { kind: "computed"; seconds: number; speedMps: number };

/**
 * Divides the distance by the average speed of a route that isn't walked, else by the user's speed, or
 * by walking speed while they stand still.
 */
export function estimateArrival(
  distanceM: number,
  speedMps: number,
  routeMps: number | null = null,
): EtaState {
  const isMoving = speedMps >= MOVING_MPS;
  const seconds = distanceM / (routeMps ?? (isMoving ? speedMps : WALKING_MPS));
  return { kind: "computed", seconds, speedMps: isMoving ? speedMps : 0 };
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

/** Changes with the shown minutes and the shown speed. */
export function etaSignature(eta: EtaState): string {
  if (eta.kind === "none") return "n";
  if (eta.kind === "arrived") return `a|s${speedBucket(eta.speedMps)}`;
  const minutes = `c${Math.round(eta.seconds / 60)}${etaPrefix(eta.seconds)}`;
  return `${minutes}|s${speedBucket(eta.speedMps)}`;
}

/** Also changes with the clock time of arrival. */
export function arrivalSignature(eta: EtaState, nowMs: number): string {
  const minute = eta.kind === "computed" ? Math.floor((nowMs + eta.seconds * 1000) / 60_000) : "";
  return `${etaSignature(eta)}|${minute}`;
}
