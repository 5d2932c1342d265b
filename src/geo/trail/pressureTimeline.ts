import { moveTimes } from "./trailClock";
import type { PressureSample, TrailPoint } from "@/geo/types";

export const PRESSURE_SAMPLE_INTERVAL_MS = 2000;
/** Greatest difference in time between a point and its pressure sample. */
const PRESSURE_MATCH_TOLERANCE_MS = 5000;
/** Four hours of samples. */
const PRESSURE_TIMELINE_MAX_SAMPLES = 7200;
const PRESSURE_STREAM_STALE_MS = 1500;
const PRESSURE_STREAM_WARMUP_MS = 3000;

/** The barometer's stream of readings, as its service reports it. */
export interface PressureStreamState {
  /** Smoothed. */
  hPa: number;
  /** Time of the latest stream. */
  sampleAt: number;
  /** Start of the unbroken run of readings. */
  since: number;
}

/** One timeline for the one recording of the process; it is stored with the trail at the end. */
let timeline: PressureSample[] = [];

export function resetPressureTimeline(): void {
  timeline = [];
}

export function appendPressureSample(t: number, hPa: number): void {
  // After the clock was set back, earlier samples must not lie in the future.
  const aheadMs = (timeline.at(-1)?.t ?? t) - t;
  if (aheadMs > 0) movePressureTimeline(-aheadMs);
  if (timeline.length < PRESSURE_TIMELINE_MAX_SAMPLES) timeline.push({ t, hPa: roundHpa(hPa) });
}

/** Corrects the times when the clock was set during the recording. */
export function movePressureTimeline(byMs: number): void {
  timeline = moveTimes(timeline, byMs);
}

/** Returns the samples and clears the timeline. */
export function drainPressureTimeline(): PressureSample[] {
  const drained = timeline;
  timeline = [];
  return drained;
}

export function roundHpa(hPa: number): number {
  return Math.round(hPa * 100) / 100;
}

/** Null while the stream is stale or warming up. */
export function pressureToRecord(
  stream: PressureStreamState | null | undefined,
  now: number,
): number | null {
  if (!stream || now - stream.sampleAt > PRESSURE_STREAM_STALE_MS) return null;
  return now - stream.since < PRESSURE_STREAM_WARMUP_MS ? null : stream.hPa;
}

/** The pressure at a time, from samples in order of time. */
export function pressureAt(
  samples: readonly PressureSample[],
  t: number,
  toleranceMs = PRESSURE_MATCH_TOLERANCE_MS,
): number | null {
  let low = 0;
  let high = samples.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if (samples[middle]!.t < t) low = middle + 1;
    else high = middle;
  }
  const after = within(samples[low], t, toleranceMs);
  const before = within(samples[low - 1], t, toleranceMs);
  if (!before || !after) return (after ?? before)?.hPa ?? null;
  const fraction = (t - before.t) / (after.t - before.t);
  return roundHpa(before.hPa + (after.hPa - before.hPa) * fraction);
}

function within(sample: PressureSample | undefined, t: number, toleranceMs: number) {
  return sample && Math.abs(sample.t - t) <= toleranceMs ? sample : undefined;
}

/** A recording's points with their pressure, and the samples to keep with them. */
export function attachTrailPressure(
  points: readonly TrailPoint[],
  samples: readonly PressureSample[],
): { points: TrailPoint[]; pressureTimeline: PressureSample[] } | null {
  const first = points[0];
  if (!first) return null;
  const pressureTimeline = samples
    .filter(({ t }) => t >= first.t - PRESSURE_MATCH_TOLERANCE_MS)
    .sort((a, b) => a.t - b.t);
  if (pressureTimeline.length === 0) return null;
  return {
    points: points.map((point) => ({
      ...point,
      pressureHpa: pressureAt(pressureTimeline, point.t),
    })),
    pressureTimeline,
  };
}
