import { distanceBetween } from "@/geo/geodesy";
import { TRAIL_GAP_MIN_INTERVALS, TRAIL_GAP_MIN_MS } from "@/geo/trail/trailConstants";
import type { ImportedTrail } from "@/store/types";
import { thinTrail } from "@/trails/thinTrail";
import type { GpxPath, GpxPoint } from "./types";

const GPX_TRAIL_MAX_POINTS = 2000;

const roundDegrees = (degrees: number) => Math.round(degrees * 1e6) / 1e6;

type TimedPoint = GpxPoint & { time: number };

function isTimed(path: GpxPath): path is GpxPath & { points: TimedPoint[] } {
  return (
    path.kind === "track" &&
    path.points.every(
      ({ time }, i) => time !== null && (i === 0 || time >= (path.points[i - 1]!.time ?? Infinity)),
    )
  );
}

/** Each recorder has a spacing of its own: a lost signal is long against the file's usual hop. */
function gapRule(points: readonly TimedPoint[]): (index: number) => boolean {
  const hopsM = points.map((point, i) => (i === 0 ? 0 : distanceBetween(points[i - 1]!, point)));
  const usualM = hopsM.slice(1).toSorted((a, b) => a - b)[(points.length - 1) >> 1] ?? 0;
  const limitM = TRAIL_GAP_MIN_INTERVALS * Math.max(usualM, 1);
  return (i) => hopsM[i]! > limitM && points[i]!.time - points[i - 1]!.time >= TRAIL_GAP_MIN_MS;
}

/** A path without usable times counts as drawn, all of it at the time of the import. */
export function* toImportedTrail(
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
