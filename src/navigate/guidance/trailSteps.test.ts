import { expect, test } from "vitest";
import type { TrailStatus } from "./guidanceState";
import { buildTrailSteps } from "./trailSteps";

const status: TrailStatus = {
  offTrailM: null,
  joinAt: "middle",
  isFar: false,
  join: "12 m",
  joinEnd: "80 m",
  follow: "0.5 km",
  dest: "0.6 km",
};

test.each([
  ["on the trail", {}, false, ["stepFollowToStart 0.5 km"]],
  ["beside it", { isFar: true }, false, ["stepRejoin 12 m", "stepFollowToStart 0.5 km"]],
  [
    "beyond its other end",
    { isFar: true, joinAt: "end" },
    false,
    ["stepNavigateToEnd 80 m", "stepFollowToStart 0.5 km"],
  ],
  ["near the destination", { isFar: true, joinAt: "start" }, false, ["stepNavigateToStart 0.6 km"]],
  ["straight there", { isFar: true }, true, ["navigatingToStart 0.6 km"]],
] as const)("the steps %s", (_, where, direct, expected) => {
  const steps = buildTrailSteps({ ...status, ...where }, "start", direct, (key) => key);
  expect(steps.map(({ text, distance }) => `${text} ${distance}`)).toEqual(
    expected.map((line) => `navigate.${line}`),
  );
});
