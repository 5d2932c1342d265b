/*
 * Runs the permission probe against a fake device whose services, permission, dialog answer and
 * position are set before the probe starts. The results carry diagnostics, so the tests also pin
 * down which steps ran, such as whether the dialog was requested. Timers are fake, so the probe's
 * timeout passes without a real wait.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { device, fixAt, GRANTED } from "@/platform/location/fake";
import type { LocationPermission } from "@/platform/location/types";
import { probeLocationPermission } from "./probeLocationPermission";

const DENIED: LocationPermission = { status: "denied", canAskAgain: true, coarse: null };
const COARSE: LocationPermission = { ...GRANTED, coarse: true };

beforeEach(() => {
  vi.useFakeTimers();
  Object.assign(device, { servicesEnabled: true, permission: GRANTED, answer: GRANTED });
  device.requests = 0;
  device.position = async () => fixAt(1, 2);
});
afterEach(() => {
  vi.useRealTimers();
});

/**
 * The probe has to be started before the timers run and awaited after them: awaiting it first
 * would hang on a position that never comes.
 */
async function probe(options: Parameters<typeof probeLocationPermission>[0]) {
  const result = probeLocationPermission(options);
  await vi.runAllTimersAsync();
  return result;
}

test("with location services off, the permission is neither read nor asked for", async () => {
  Object.assign(device, { servicesEnabled: false, permission: DENIED });
  const result = await probe({ allowRequest: true });
  expect(result).toMatchObject({ kind: "servicesDisabled", diag: { rawStatus: null } });
  expect(device.requests).toBe(0);
});

// Columns after the name: the permission read first, the dialog's answer, `allowRequest` and the
// expected result.
test.each([
  ["a precise grant", GRANTED, GRANTED, true, { kind: "granted", requested: false }],
  ["an approximate grant", COARSE, GRANTED, true, { kind: "coarse", requested: false }],
  ["granted in the dialog", DENIED, GRANTED, true, { kind: "granted", requested: true }],
  [
    "granted approximately in the dialog",
    DENIED,
    COARSE,
    true,
    { kind: "coarse", requested: true },
  ],
  [
    "denied in the dialog",
    DENIED,
    DENIED,
    true,
    { kind: "denied", requested: true, canAskAgain: true },
  ],
  [
    "without a dialog",
    DENIED,
    GRANTED,
    false,
    { kind: "denied", requested: false, canAskAgain: true },
  ],
])("%s", async (_, permission, answer, allowRequest, expected) => {
  Object.assign(device, { permission, answer });
  const result = await probe({ allowRequest });
  expect(result).toMatchObject(expected);
  // `rawStatus` keeps what was read before the dialog, so it stays "denied" even where the answer
  // was a grant.
  expect(result).toMatchObject({
    diag: {
      rawStatus: permission.status,
      requestedStatus: expected.requested ? answer.status : null,
      groundTruthFix: false,
    },
  });
});

// The second case ends only through the probe's timeout, since its promise never settles.
test.each([
  ["answers", async () => fixAt(1, 2), "granted"],
  ["stays silent", () => new Promise<never>(() => {}), "granted"],
  ["fails at once", () => Promise.reject(new Error("unauthorised")), "denied"],
])("a live fix that %s decides about a missing permission", async (_, position, kind) => {
  Object.assign(device, { permission: DENIED, position });
  const result = await probe({ allowRequest: false, groundTruth: true });
  expect(result).toMatchObject({ kind, diag: { groundTruthFix: kind === "granted" } });
});

test("a probe aborted during the dialog gives no result", async () => {
  device.permission = DENIED;
  // Turns true once the dialog has been requested, so the probe passes its first two checks and
  // stops at the third.
  const isCancelled = () => device.requests > 0;
  expect(await probe({ allowRequest: true, isCancelled })).toEqual({ kind: "cancelled" });
});

test("an error of the platform gives a result instead of a rejection", async () => {
  const error = new Error("no activity");
  device.permission = DENIED;
  const log = vi.fn((stage: string) => {
    if (stage === "foreground-request") throw error;
  });
  const result = await probe({ allowRequest: true, log });
  // `servicesEnabled` is null although the services were on, since an error drops the diagnostics
  // gathered so far.
  expect(result).toMatchObject({ kind: "error", error, diag: { servicesEnabled: null } });
});
