import { distanceBetween } from "@/geo/geodesy";
import { TRAIL_GAP_MIN_INTERVALS, TRAIL_GAP_MIN_MS } from "@/geo/trail/trailConstants";
import { runToEnd } from "@/lib/runInSlices";
import type { ImportedTrail } from "@/store/types";
import { thinTrail } from "@/trails/thinTrail";
import type { GpxPath, GpxPoint } from "./types";

const GPX_TRAIL_MAX_POINTS = 2000;

const roundDegrees = (degrees: number) => Math.round(degrees * 1e6) / 1e6;

type TimedPoint = GpxPoint & { time: number };

/** True for a track whose points all have a time and never go back in time. */
function isTimed(path: GpxPath): path is GpxPath & { points: TimedPoint[] } {
  return (
    path.kind === "track" &&
    path.points.every(
      ({ time }, i) => time !== null && (i === 0 || time >= (path.points[i - 1]!.time ?? Infinity)),
    )
  );
}

/**
 * Finds signal gaps by the median distance between points, since recorders use different intervals.
 */
function gapRule(points: readonly TimedPoint[]): (index: number) => boolean {
  const hopsM = points.map((point, i) => (i === 0 ? 0 : distanceBetween(points[i - 1]!, point)));
  const medianM = hopsM.slice(1).sort((a, b) => a - b)[(points.length - 1) >> 1] ?? 0;
  const limitM = TRAIL_GAP_MIN_INTERVALS * Math.max(medianM, 1);
  return (i) => hopsM[i]! > limitM && points[i]!.time - points[i - 1]!.time >= TRAIL_GAP_MIN_MS;
}

/**
 * A path without usable times counts as drawn, and its points get the time of the import. Yields its
 * progress, 0 to 1.
 */
export function* importTrailInSteps(
  path: GpxPath,
  importedAt: number,
): Generator<number, ImportedTrail> {
  const timed = isTimed(path);
  const isGapBefore = timed ? gapRule(path.points) : () => false;
  const points = path.points.map(({ latitude, longitude, time }) => ({
    latitude: roundDegrees(latitude),
    longitude: roundDegrees(longitude),
    t: timed ? time! : importedAt,
  }));
  const kept = yield* thinTrail(points, GPX_TRAIL_MAX_POINTS, isGapBefore);
  return { points: kept, drawn: !timed, startedAt: kept[0]!.t, endedAt: kept.at(-1)!.t };
}

/** `importTrailInSteps` without a pause. */
export function toImportedTrail(path: GpxPath, importedAt: number): ImportedTrail {
  return runToEnd(importTrailInSteps(path, importedAt));
}
