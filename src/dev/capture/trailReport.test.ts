/*
 * Checks the verdicts, the contexts and the column layout of the trail reports, and the live
 * report, on made-up trails. `trailOf` builds a trail from distances and times, and `walk` uses it
 * for a steady walk with a few long hops.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import type { TrailPoint } from "@/geo/types";
import type { Trail } from "@/store/types";
import { buildLiveCaptureReport, type LiveCaptureState } from "./liveCaptureReport";
import { analyzeTrail } from "./segments";
import { buildTrailPointDump, buildTrailReport } from "./trailReport";

const START = Date.UTC(2026, 5, 1, 9);

/** A trail to the north; each step gives the distance and time to the next point. */
function trailOf(steps: [metres: number, seconds: number][], intervalM = 5): Trail {
  let [metres, t] = [0, START];
  // The added step of 0 m and 0 s yields the starting point, so n steps give n + 1 points.
  // Accuracies alternate between 8 and 12.
  const points = [[0, 0] as const, ...steps].map(([stepM, seconds], index) => {
    metres += stepM;
    t += seconds * 1000;
    return { ...destinationPoint(47, 10, 0, metres), t, accuracy: index % 2 ? 12 : 8 };
  });
  return { pinId: "p", points, intervalM, startedAt: START, endedAt: t };
}

// At a 5 m interval 200 m is a long step, and time decides: 20 m/s is a teleport, 10 m/s for 20 s
// suspicious, and 100 s an outage. At 25 m the same distance is normal.
test.each([
  [200, 10, 5, "teleport"],
  [200, 20, 5, "suspicious"],
  [200, 100, 5, "outage"],
  [200, 10, 25, "normal"],
  [200, 0, 5, "teleport"],
  [1, -1, 5, "out-of-order"],
])("%i m in %i s, captured every %i m: %s", (metres, seconds, intervalM, verdict) => {
  expect(analyzeTrail(trailOf([[metres, seconds]], intervalM))[0]!.verdict).toBe(verdict);
});

/**
 * A normal step is 5 m in 4 s. A hop of 300 m in 100 s is only 3 m/s, slow enough to be an outage
 * and not a teleport.
 */
const walk = (hops: number[]) =>
  trailOf(Array.from({ length: 25 }, (_, index) => (hops.includes(index) ? [300, 100] : [5, 4])));
const contexts = (hops: number[]) =>
  buildTrailReport(walk(hops), "Walk")
    .split("\n")
    .filter((line) => line.startsWith("context"));

test("suspicious segments close together share one context", () => {
  // Hops 7 segments apart still share a context; at 8 apart they get one each.
  expect(contexts([10, 17])).toEqual(["context 10→11 (outage), 17→18 (outage):"]);
  expect(contexts([10, 18])).toHaveLength(2);
  expect(contexts([])).toEqual([]);
});

test("the columns of a report are aligned", () => {
  const lines = buildTrailReport(trailOf([[200, 100]]), "Walk").split("\n");
  expect(lines.slice(0, 2)).toEqual([
    "=== Walk (pin p) ===",
    "points=2 intervalM=5 duration=1.7min",
  ]);
  expect(lines[5]).toBe("verdicts: outage=1");
  expect(lines[9]).toBe(
    "     0→1      200.0m  100.0s      2.0m/s   8.0  12.0    17.8m   YES  outage",
  );
  const [header, first, second] = buildTrailPointDump(walk([]), "Walk").split("\n").slice(4);
  expect(first).toBe("  0  09:00:00.000      ?  47.000000   10.000000   8.0         -");
  // Equal lengths show that the rows keep the header's width, also for the first row with its "?"
  // and "-".
  expect([first, second].map((line) => line!.length)).toEqual([header!.length, header!.length]);
  // The cast allows a point without accuracy, which must print as "?" in its column.
  const stored = { latitude: 47, longitude: 10, t: START } as TrailPoint;
  expect(buildTrailPointDump({ ...walk([]), points: [stored] }, "Walk")).toMatch(/ {5}\? {9}-$/);
});

test("a live report tells how old and how accurate the last point is", () => {
  // The second point is at 4 s with accuracy 12. With `now` at 10 s, the last point is 6.0 s old.
  const { points } = trailOf([[5, 4]]);
  const state: LiveCaptureState = {
    recordingTrailPinId: "p",
    captureRunning: true,
    points,
    originProvisional: false,
    recordingStartedAt: START,
    trailIntervalM: 5,
    watcherAccuracyM: 30,
    now: START + 10_000,
  };
  const lines = buildLiveCaptureReport(state).split("\n");
  expect(lines.slice(4, 6)).toEqual([
    "sinceStart=10.0s sinceLastPoint=6.0s",
    "lastPoint acc=12  watcherAcc=30",
  ]);
  const waiting = buildLiveCaptureReport({ ...state, points: [], watcherAccuracyM: null });
  expect(waiting).toContain("sinceLastPoint=?s\nlastPoint acc=?  watcherAcc=?");
  const idle = { ...state, recordingTrailPinId: null };
  expect(buildLiveCaptureReport(idle)).toBe("=== LIVE: not recording ===");
});
