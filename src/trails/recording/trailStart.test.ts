/*
 * Checks which pin a recording belongs to, first as chooseTrailStart proposes it and then as
 * startRecording settles it after the user's answer. The first table passes plain data to
 * chooseTrailStart. The other tests put a position into the app store and read back the pin id of
 * the recording, with fake timers holding the clock still so that ages are exact.
 */
import { afterEach, expect, test, vi } from "vitest";
import { fromLastKnownFix, fromLiveFix, sharePosition } from "@/location/sharedLocation";
import { useAppStore } from "@/store/appStore";
import { examplePin } from "@/store/examplePin";
import type { Trail } from "@/store/types";
import { AWAITED_PIN_ID, chooseTrailStart, startRecording } from "./trailStart";

afterEach(() => void vi.useRealTimers());

const HERE = { latitude: 0, longitude: 0 };
const pinAt = (metres: number, fields = {}) =>
  examplePin({ name: `${metres} m`, latitude: metres / 111_195, longitude: 0, ...fields });

test.each([
  ["no pin is close", [pinAt(51)], "newPin"],
  ["a pin is close", [pinAt(80), pinAt(49)], "startFromPin 49 m"],
  ["the nearest has a trail", [pinAt(49), pinAt(10)], "replaceTrail 10 m"],
  ["the nearest has expired", [pinAt(5, { expiresAt: 999 })], "newPin"],
])("start of a recording when %s", (_, pins, expected) => {
  // Trails are looked up by pin id, so this key works only while the id of such a pin equals its
  // name.
  const trails = { "10 m": {} as Trail };
  const start = chooseTrailStart(HERE, pins, trails, 50, 1000);
  expect(start.kind + ("pin" in start ? ` ${start.pin.name}` : "")).toBe(expected);
});

// Ages and opening times count back from now. A position 90 s old counts if the app was opened 91
// s ago, but not 1 s ago. The accuracy is taken off the distance: 800 - 701 leaves 99 m, 111 - 10
// leaves 101 m, and the limit between them is twice the store's threshold.
test.each([
  ["a position of the last minute", "Start here", 59, 1, 99, 10, "Hut"],
  ["an older one from this visit to the app", "Start here", 90, 91, 0, 10, "Hut"],
  ["an older one from before it", "Start here", 90, 1, 0, 10, AWAITED_PIN_ID],
  ["one too far away", "Start here", 0, 1, 111, 10, "New Trail"],
  ["a rough one whose circle is near the pin", "Start here", 0, 1, 800, 701, "Hut"],
  ["a rough one at the pin", "Replace", 0, 1, 0, 101, "New Trail"],
  ["one of 100 m at the pin", "Replace", 0, 1, 0, 100, "Hut"],
])('with %s, "%s" records at the right pin', (_, answer, ageS, openedS, northM, accuracy, name) => {
  vi.useFakeTimers();
  const hut = examplePin({ id: "hut", name: "Hut", ...HERE });
  const coords = { latitude: northM / 111_195, longitude: 0, accuracy };
  // The row before leaves its recording on, and startRecording does nothing unless this id is
  // null.
  useAppStore.setState({
    pins: [hut],
    trails: answer === "Replace" ? { hut: { pinId: "hut", points: [] } as unknown as Trail } : {},
    sharedUserLocation: fromLastKnownFix({ coords, timestamp: Date.now() - ageS * 1000 }),
    recordingTrailPinId: null,
  });
  startRecording(hut, Date.now() - openedS * 1000);
  const { pins, recordingTrailPinId } = useAppStore.getState();
  const pin = pins.find(({ id }) => id === recordingTrailPinId);
  // While the position is awaited no pin has the id, so the id itself is compared.
  expect(pin?.name ?? recordingTrailPinId).toBe(name);
});

test("a rough position after the return to the app confirms the known one", () => {
  vi.useFakeTimers();
  const hut = examplePin({ id: "hut", ...HERE });
  useAppStore.setState({ pins: [hut], trails: {}, recordingTrailPinId: null });
  const locate = (accuracy: number) =>
    sharePosition(fromLiveFix({ coords: { ...HERE, accuracy }, timestamp: Date.now() }));
  locate(5);
  vi.advanceTimersByTime(90_000);
  const openedAt = Date.now();
  // The next fix must be later than `openedAt`; one at the same moment would confirm nothing.
  vi.advanceTimersByTime(3000);
  locate(1500);
  startRecording(hut, openedAt);
  expect(useAppStore.getState().recordingTrailPinId).toBe("hut");
});
