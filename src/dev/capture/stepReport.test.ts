import { afterEach, expect, test, vi } from "vitest";
import { pedometer } from "@/platform/steps/fake";
import { examplePin } from "@/pins/examplePin";
import { onceHydrated, useAppStore } from "@/store/appStore";
import type { Trail } from "@/store/types";
import { startTrailSteps } from "@/trails/recording/trailSteps";
import { buildStepDiagnostics } from "./stepReport";

afterEach(() => useAppStore.setState({ trails: {}, pins: [], recordingTrailPinId: null }));

test("a developer reads whether steps are counted, and what the latest trails have", async () => {
  await new Promise<void>((resolve) => onceHydrated(resolve));
  const trail = (pinId: string, endedAt: number, more: Partial<Trail> = {}): Trail => ({
    pinId,
    points: [],
    startedAt: 0,
    endedAt,
    intervalM: 3,
    ...more,
  });
  useAppStore.setState({
    pins: [examplePin({ id: "a", name: "Walk" })],
    trails: { a: trail("a", 60_000, { steps: 80 }), gone: trail("gone", 0) },
  });
  const read = async () => (await buildStepDiagnostics()).split("\n").slice(3);
  expect(await read()).toEqual([
    "live: not recording",
    "trails (2 most recent of 2):",
    '- "Walk" 1970-01-01T00:00:00.000Z → 1970-01-01T00:01:00.000Z drawn=false stepsPending=false steps=80',
    '- "gone" 1970-01-01T00:00:00.000Z → 1970-01-01T00:00:00.000Z drawn=true stepsPending=false steps=unset',
  ]);

  const stop = startTrailSteps();
  useAppStore.getState().startTrailRecording("b", false, { latitude: 0, longitude: 0 });
  await vi.waitFor(() => expect(pedometer.listeners.size).toBe(1));
  pedometer.walk(12);
  expect((await read())[0]).toBe("live: recording, 12 steps so far");
  stop();
  expect((await read())[0]).toBe("live: recording, and nobody counts its steps");
});
