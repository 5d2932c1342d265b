/*
 * Table tests for the pure functions that turn permission and compass readings into a state and a
 * subtitle. The probes, which read the platform and the store, aren't exercised here.
 */
import { expect, test } from "vitest";
import { calibrationStatus } from "./calibrationStatus";
import { activityHealth, locationHealth } from "./health";

// The second and third rows pair a granted status with a reason, which must win over it.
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

const GRANTED = { granted: true, canAskAgain: true, undetermined: false };
/**
 * With undetermined false this is a real refusal; the "never asked" row sets it to true to get
 * "notAsked" instead.
 */
const REFUSED = { ...GRANTED, granted: false };

// In the "Play services refuse" row the permission itself is granted, so the row fails if
// activityHealth tests the grant first.
test.each([
  ["no step counting", false, null, false, "unavailable", "permissionUnavailable"],
  ["no answer yet", null, null, false, "checking", "permissionChecking"],
  ["Play services refuse", true, GRANTED, true, "problem", "permissionPlayServices"],
  ["granted", true, GRANTED, false, "granted", "permissionActivityPurpose"],
  [
    "never asked",
    true,
    { ...REFUSED, undetermined: true },
    false,
    "notAsked",
    "permissionNotAsked",
  ],
  ["refused", true, REFUSED, false, "problem", "permissionNotAllowed"],
])("steps, %s", (_, available, permission, playServicesBlocked, health, text) => {
  const state = activityHealth({ available, permission, playServicesBlocked });
  expect(state).toEqual({ health, subtitle: `settings.${text}` });
});

test("interference takes precedence over the reported accuracy", () => {
  expect(calibrationStatus(3, true).status).toBe("poor");
  // 2 and 1 lie on either side of the threshold; null must give no status rather than "poor".
  expect([3, 2, 1, null].map((accuracy) => calibrationStatus(accuracy, false).status)).toEqual([
    "good",
    "good",
    "poor",
    null,
  ]);
});
