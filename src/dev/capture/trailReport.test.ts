import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import type { Trail } from "@/store/types";
import { analyzeTrail } from "./segments";
import { buildTrailPointDump, buildTrailReport } from "./trailReport";

const START = Date.UTC(2026, 5, 1, 9);

/** Northwards, a step of metres and seconds to each next point. */
function trailOf(steps: [metres: number, seconds: number][], intervalM = 5): Trail {
  let [metres, t] = [0, START];
  const points = [[0, 0] as const, ...steps].map(([stepM, seconds], index) => {
    metres += stepM;
    t += seconds * 1000;
    return { ...destinationPoint(47, 10, 0, metres), t, accuracy: index % 2 ? 12 : 8 };
  });
  return { pinId: "p", points, intervalM, startedAt: START, endedAt: t };
}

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

const walk = (hops: number[]) =>
  trailOf(Array.from({ length: 25 }, (_, index) => (hops.includes(index) ? [300, 100] : [5, 4])));
const contexts = (hops: number[]) =>
  buildTrailReport(walk(hops), "Walk")
    .split("\n")
    .filter((line) => line.startsWith("context"));

test("doubtful hops near each other are shown in one piece", () => {
  expect(contexts([10, 17])).toEqual(["context 10→11 (outage), 17→18 (outage):"]);
  expect(contexts([10, 18])).toHaveLength(2);
  expect(contexts([])).toEqual([]);
});

test("a report lines its columns up", () => {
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
  expect([first, second].map((line) => line!.length)).toEqual([header!.length, header!.length]);
});
