/*
 * Checks the whole text of the step report against a fake phone and a fixed clock. `beforeEach`
 * fills the store with one walked and one drawn trail and the phone with two steps.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { phone } from "@/platform/steps/fake";
import { useAppStore } from "@/store/appStore";
import { examplePin } from "@/store/examplePin";
import type { Trail } from "@/store/types";
import { buildStepDiagnostics } from "./stepReport";

beforeEach(() => {
  // The fixed time makes the timestamps predictable: 1,000,000,000 ms is 13:46:40 on the twelfth
  // day.
  vi.useFakeTimers({ now: 1_000_000_000 });
  const trail = (pinId: string, startedAt: number, endedAt: number): Trail => ({
    pinId,
    points: [],
    startedAt,
    endedAt,
    intervalM: 3,
  });
  useAppStore.setState({
    pins: [examplePin({ id: "a", name: "Walk" })],
    trails: {
      drawn: trail("drawn", 0, 0),
      a: { ...trail("a", 999_000_000, 999_060_000), steps: 80 },
    },
    stepRecordingSince: 900_000_000,
  });
  // Both steps fall within the walk, which begins at 999,000,000, and within the last hour, so
  // each read finds 2. The 80 steps stored with the trail are reported separately.
  phone.stepTimes = [999_000_500, 999_000_900];
});

// The drawn trail ended at 0, so it is listed last. It has no pin, so its id stands in for the
// name, and no steps are read for it.
test("the report lists the steps in the phone's history for the latest trails", async () => {
  expect(await buildStepDiagnostics()).toBe(`\
[steps] diagnostics @ 1970-01-12T13:46:40.000Z · browser
available=true granted=true canAskAgain=true
playServicesCanRecord=true playServicesRefused=false
stepRecordingSince=1970-01-11T10:00:00.000Z
historyStart=1970-01-11T10:00:00.000Z promptCollapsed=false
last 1h: raw=2.0 (2 pts) aggregate=failed
last 24h: raw=2.0 (2 pts) aggregate=failed
trails (2 most recent of 2):
- "Walk" 1970-01-12T13:30:00.000Z → 1970-01-12T13:31:00.000Z drawn=false stepsPending=false steps=80 inHistory=true
    read now: raw=2.0 (2 pts) aggregate=failed
- "drawn" 1970-01-01T00:00:00.000Z → 1970-01-01T00:00:00.000Z drawn=true stepsPending=false steps=unset inHistory=false`);
});

test("without the permission the step history isn't read", async () => {
  phone.permission = { granted: false, canAskAgain: false, undetermined: false };
  const report = await buildStepDiagnostics();
  expect(report).toContain("\nlive reads skipped: permission not granted\n");
  expect(report).not.toContain("raw=");
});
