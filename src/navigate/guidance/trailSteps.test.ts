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
  const way = { destination: "start", direct, routeTo: null } as const;
  const steps = buildTrailSteps({ ...status, ...where }, way, (key) => key);
  expect(steps.map(({ text, distanceM }) => `${text} ${distanceM}`)).toEqual(
    expected.map((line) => `navigate.${line}`),
  );
});

test.each([
  ["on the route", {}, false, ["routeStepFollow 500"]],
  ["beside it", { isFar: true }, false, ["routeStepRejoin 12", "routeStepFollow 500"]],
  [
    "before it",
    { isFar: true, joinAt: "start" },
    false,
    ["routeStepToStart 80", "routeStepFollow 500"],
  ],
  ["near the target", { joinAt: "end" }, false, ["stepNavigateTo 600"]],
  ["straight there", {}, true, ["routeNavigatingTo 600"]],
] as const)("the steps %s", (_, where, direct, expected) => {
  const way = { destination: "end", direct, routeTo: "Hut" } as const;
  const steps = buildTrailSteps({ ...status, ...where }, way, (key) => key);
  expect(steps.map(({ text, distanceM }) => `${text} ${distanceM}`)).toEqual(
    expected.map((line) => `navigate.${line}`),
  );
});
