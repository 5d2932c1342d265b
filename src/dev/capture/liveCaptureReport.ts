/*
 * Turns a snapshot of the recording into lines of text. Everything it needs, including the current
 * time, comes in through `LiveCaptureState`, so it reads no store or clock and the same state
 * gives the same report. Without a recording pin it returns a single line.
 */
import type { TrailPoint } from "@/geo/types";
import { fmt } from "./pointTable";

export interface LiveCaptureState {
  recordingTrailPinId: string | null;
  /** Whether the location service has the trail as a consumer. */
  captureRunning: boolean;
  points: readonly TrailPoint[];
  originProvisional: boolean;
  recordingStartedAt: number | null;
  trailIntervalM: number;
  /** Accuracy of the position in the foreground. */
  watcherAccuracyM: number | null;
  now: number;
}

/** Text report on the recording in progress. */
export function buildLiveCaptureReport(state: LiveCaptureState): string {
  const { recordingTrailPinId, points, now } = state;
  if (recordingTrailPinId === null) return "=== LIVE: not recording ===";
  const last = points.at(-1);
  // Accepts undefined as well as null, because `last` is undefined while there are no points. A
  // last point 6000 ms before `now` prints as "6.0", a missing time as "?".
  const secondsSince = (ms: number | null | undefined) =>
    ms == null ? "?" : fmt((now - ms) / 1000);
  return [
    `=== LIVE RECORDING (pin ${recordingTrailPinId}) ===`,
    `captureRunning=${state.captureRunning}   <-- false means the task never started`,
    `originProvisional=${state.originProvisional} (true = still "waiting for GPS")`,
    `points=${points.length} intervalM=${state.trailIntervalM}`,
    `sinceStart=${secondsSince(state.recordingStartedAt)}s sinceLastPoint=${secondsSince(last?.t)}s`,
    `lastPoint acc=${last?.accuracy ?? "?"}  watcherAcc=${state.watcherAccuracyM ?? "?"}`,
    "  (a stale sinceLastPoint with captureRunning=true means fixes are arriving",
    "   and being rejected, or not arriving at all — compare the two accuracies)",
  ].join("\n");
}
