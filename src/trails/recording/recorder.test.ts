import { expect, test, vi } from "vitest";
import { startLocationService } from "@/location/background/service";
import { setAppState } from "@/platform/appState/fake";
import { phone } from "@/platform/backgroundLocation/fake";
import { fixAt } from "@/platform/location/fake";
import { failures, stored } from "@/platform/storage/fake";
import { onceHydrated, useAppStore } from "@/store/appStore";
import { startTrailRecorder, trailConsumer } from "./recorder";

test("a walk with the phone in a pocket is on its disk as far as positions have come", async () => {
  vi.spyOn(console, "warn").mockReturnValue();
  await new Promise<void>((resolve) => onceHydrated(resolve));
  useAppStore.getState().startTrailRecording("hut", false);
  setAppState("background");
  const keptPoints = () =>
    [...stored].flatMap(([key, text]) =>
      key.includes("/recordingPoints/") ? JSON.parse(text) : [],
    );
  await trailConsumer.handle([fixAt(47, 8)]);
  expect(keptPoints()).toHaveLength(1);
  failures.write.push(new Error("busy"));
  await expect(trailConsumer.handle([fixAt(47.01, 8)])).rejects.toThrow("busy");
  await trailConsumer.handle([fixAt(47.02, 8)]);
  expect(keptPoints()).toHaveLength(3);
});

test("one put into it while the first point settles is asked for fewer positions at the next look", async () => {
  vi.spyOn(console, "info").mockReturnValue();
  setAppState("active");
  useAppStore.setState({ recordingTrailPinId: "hut", recordingOriginProvisional: true });
  const stops = [startLocationService([trailConsumer]), startTrailRecorder()];
  const asked = () => [...phone.running.values()].map(({ timeIntervalMs }) => timeIntervalMs);
  await vi.waitFor(() => expect(asked()).toEqual([1000]));
  setAppState("background");
  useAppStore.setState({ recordingOriginProvisional: false });
  setAppState("active");
  await vi.waitFor(() => expect(asked()).toEqual([undefined]));
  for (const stop of stops) stop();
});
