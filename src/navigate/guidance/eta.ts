import { WALKING_MPS } from "@/location/positionAge";
import { MOVING_MPS } from "./speed";

/** When the user will be there. */
export type EtaState =
  | { kind: "none" }
  | { kind: "arrived"; speedMps: number }
  | { kind: "computed"; seconds: number; arrivesAtMs: number; speedMps: number };

/**
 * A user who stands still counts at walking speed. A ride counts at the average speed of its
 * route.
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

/** Changes whenever a shown value changes. */
export function etaSignature(eta: EtaState): string {
  if (eta.kind === "none") return "n";
  if (eta.kind === "arrived") return `a|s${speedBucket(eta.speedMps)}`;
  const minutes = `c${Math.round(eta.seconds / 60)}${etaPrefix(eta.seconds)}`;
  const arrivalMinute = Math.floor(eta.arrivesAtMs / 60_000);
  return `${minutes}|s${speedBucket(eta.speedMps)}|${arrivalMinute}`;
}
