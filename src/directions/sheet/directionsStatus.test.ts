/*
 * Checks which status wins when several conditions hold at once, by overriding single fields of a
 * situation in which nothing is wrong.
 */
import { expect, test } from "vitest";
import { directionsStatus } from "./directionsStatus";

const KNOWN = {
  isLocationOff: false,
  hasPosition: true,
  isHere: false,
  hasTimedOut: false,
} as const;

// The first case also sets `isHere`, to pin down that a missing permission outranks being near the
// target.
test.each([
  ["without permission for the location", { isLocationOff: true, isHere: true }, "locationOff"],
  ["near the target", { isHere: true, route: "loaded" }, "here"],
  ["before the first position", { hasPosition: false }, "locating"],
  ["after waiting for a position", { hasPosition: false, hasTimedOut: true }, "notFound"],
  ["before the first request", {}, "loading"],
  ["after a failure", { route: "failed" }, "failed"],
] as const)("%s", (_, situation, expected) => {
  expect(directionsStatus({ ...KNOWN, route: "idle", ...situation })).toBe(expected);
});
