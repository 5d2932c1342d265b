import { expect, test } from "vitest";
import { pedometer } from "@/platform/steps/fake";
import { calibrationStatus } from "./calibrationStatus";
import { locationHealth, probeSteps } from "./health";

test.each([
  ["granted", null, "granted", "permissionLocationPurpose"],
  ["granted", "coarse", "problem", "permissionLocationApproximate"],
  ["granted", "servicesDisabled", "problem", "permissionLocationOff"],
  ["denied", null, "problem", "permissionNotAllowed"],
  ["unknown", null, "checking", "permissionChecking"],
] as const)("a location that is %s, for the reason %s: %s", (status, reason, health, text) => {
  const fields = { locationPermissionStatus: status, locationUnavailableReason: reason };
  expect(locationHealth(fields)).toEqual({ health, subtitle: `settings.${text}` });
});

test("who was never asked for the steps has refused nothing", async () => {
  const probe = async (isUndecided: boolean) => {
    pedometer.permission = { granted: false, canAskAgain: true, isUndecided };
    return probeSteps();
  };
  expect([await probe(true), await probe(false)]).toEqual(["notAsked", "problem"]);
});

test("a disturbed compass is not called good, whatever it believes of itself", () => {
  expect(calibrationStatus(3, true).status).toBe("poor");
  expect([3, 2, 1, null].map((accuracy) => calibrationStatus(accuracy, false).status)).toEqual([
    "good",
    "good",
    "poor",
    null,
  ]);
});
