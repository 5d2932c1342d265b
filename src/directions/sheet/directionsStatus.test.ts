import { expect, test } from "vitest";
import { directionsStatus } from "./directionsStatus";

const KNOWN = { isLocationOff: false, hasPosition: true, isHere: false, hasWaited: false } as const;

test.each([
  ["without leave to know the position", { isLocationOff: true, isHere: true }, "locationOff"],
  ["at the place", { isHere: true, route: "loaded" }, "here"],
  ["before the first position", { hasPosition: false }, "locating"],
  ["when none has come for long", { hasPosition: false, hasWaited: true }, "notFound"],
  ["before the first request", {}, "loading"],
  ["after a failure", { route: "failed" }, "failed"],
] as const)("%s", (_, situation, expected) => {
  expect(directionsStatus({ ...KNOWN, route: "idle", ...situation })).toBe(expected);
});
