import { expect, test } from "vitest";
import type { TrailStatus } from "./guidanceState";
import { buildTrailSteps } from "./trailSteps";

const status: TrailStatus = {
  offTrailM: null,
  joinAt: "middle",
  isFar: false,
  join: 12,
  joinEnd: 80,
  follow: 500,
  dest: 600,
};

test.each([
  ["on the trail", {}, false, ["stepFollowToStart 500"]],
  ["beside it", { isFar: true }, false, ["stepRejoin 12", "stepFollowToStart 500"]],
  [
    "beyond its other end",
    { isFar: true, joinAt: "end" },
    false,
    ["stepNavigateToEnd 80", "stepFollowToStart 500"],
  ],
  ["near the destination", { isFar: true, joinAt: "start" }, false, ["stepNavigateToStart 600"]],
  ["straight there", { isFar: true }, true, ["navigatingToStart 600"]],
] as const)("the steps %s", (_, where, direct, expected) => {
  const steps = buildTrailSteps({ ...status, ...where }, "start", direct, (key) => key);
  expect(steps.map(({ text, distanceM }) => `${text} ${distanceM}`)).toEqual(
    expected.map((line) => `navigate.${line}`),
  );
});
