import type { PressureSample, TrailPoint } from "@/geo/types";
import { moveTimes } from "./trailClock";

export const PRESSURE_SAMPLE_INTERVAL_MS = 2000;
/** Maximum time between a trail point and its pressure sample. */
export const PRESSURE_MATCH_TOLERANCE_MS = 5000;
/** Four hours, at one sample every 2 s. */
export const PRESSURE_TIMELINE_MAX_SAMPLES = 7200;
export const PRESSURE_STREAM_STALE_MS = 1500;
export const PRESSURE_STREAM_WARMUP_MS = 3000;

/** State of the barometer stream. */
export interface PressureStreamState {
  /** Smoothed pressure. */
  hPa: number;
  /** Time of the latest reading. */
  sampleAt: number;
  /** Start of the readings without a gap. */
  since: number;
}

/** Samples of the current recording; they are stored with the trail at its end. */
let timeline: PressureSample[] = [];

export function resetPressureTimeline(): void {
  timeline = [];
}

export function appendPressureSample(t: number, hPa: number): void {
  // If the clock was set back, earlier samples move back with it.
  const aheadMs = (timeline.at(-1)?.t ?? t) - t;
  if (aheadMs > 0) timeline = moveTimes(timeline, -aheadMs);
  if (timeline.length < PRESSURE_TIMELINE_MAX_SAMPLES) timeline.push({ t, hPa: roundHpa(hPa) });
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

/** The current pressure; null while the stream is stale or warming up. */
export function pressureToRecord(
  stream: PressureStreamState | null | undefined,
  now: number,
): number | null {
  if (!stream || now - stream.sampleAt > PRESSURE_STREAM_STALE_MS) return null;
  return now - stream.since < PRESSURE_STREAM_WARMUP_MS ? null : stream.hPa;
}

/** Interpolates the pressure at a time. The samples must be sorted by time. */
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

/** Adds the pressure to the points of a recording, and returns the samples to store with them. */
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
