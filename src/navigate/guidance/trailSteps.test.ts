/*
 * Checks which directions `buildTrailSteps` lists, in which order and with which distance, first
 * along a trail and then on a route to a named target. The four distances differ, so the number in
 * a line reveals which label was used. The translation function returns its key, so the texts can
 * be compared without any language.
 */
import { expect, test } from "vitest";
import { GREEN_LIGHT } from "@/theme/palettes/light";
import { buildTrailSteps, trailLegLabels } from "./trailSteps";

const beside = {
  joinAt: "middle",
  isFar: false,
  labels: trailLegLabels({ join: 12, joinEnd: 80, follow: 500, dest: 600 }, String),
} as const;

// Near the destination one line is enough even with `isFar`, since joining at the destination is
// decided first.
test.each([
  ["on the trail", {}, false, ["flag stepFollowToEnd 500"]],
  ["beside it", { isFar: true }, false, ["location-dot stepRejoin 12", "flag stepFollowToEnd 500"]],
  [
    "beyond its other end",
    { isFar: true, joinAt: "start" },
    false,
    ["location-dot stepNavigateToStart 80", "flag stepFollowToEnd 500"],
  ],
  ["near the destination", { isFar: true, joinAt: "end" }, false, ["flag stepNavigateToEnd 600"]],
  ["with direct guidance", { isFar: true }, true, ["flag navigatingToEnd 600"]],
] as const)("the steps %s", (_, place, direct, expected) => {
  const way = { destination: "end", direct, routeTo: null } as const;
  const steps = buildTrailSteps({ ...beside, ...place, ...way }, GREEN_LIGHT, (key) => key);
  // `replace` with a string changes only the first space, so "flag stepFollowToEnd 500" becomes
  // "flag navigate.stepFollowToEnd 500".
  expect(steps.map(({ icon, text, distance }) => `${icon} ${text} ${distance}`)).toEqual(
    expected.map((line) => line.replace(" ", " navigate.")),
  );
});

test.each([
  ["on the route", {}, false, ["routeStepFollow 500"]],
  ["beside it", { isFar: true }, false, ["routeStepRejoin 12", "routeStepFollow 500"]],
  [
    "before its start",
    { isFar: true, joinAt: "start" },
    false,
    ["routeStepToStart 80", "routeStepFollow 500"],
  ],
  ["near the target", { joinAt: "end" }, false, ["stepNavigateTo 600"]],
  ["with direct guidance", {}, true, ["routeNavigatingTo 600"]],
] as const)("the steps %s", (_, place, direct, expected) => {
  // A name in `routeTo` selects the route texts; the order of the cases stays the same as along a
  // trail.
  const way = { destination: "end", direct, routeTo: "Hut" } as const;
  const steps = buildTrailSteps({ ...beside, ...place, ...way }, GREEN_LIGHT, (key) => key);
  expect(steps.map(({ text, distance }) => `${text} ${distance}`)).toEqual(
    expected.map((line) => `navigate.${line}`),
  );
});
