/*
 * Runs the restore against the app's own store, with the cloud's client and its document replaced.
 * What cloud.read returns goes through fetchRemoteBackup, and restoreFromBackup merges a raw
 * backup into the store, whose state shows the outcome. The tests share that store, so each begins
 * by putting its initial state back.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { useAppStore } from "@/store/appStore";
import { examplePin } from "@/store/examplePin";
import type { Guess, Trail, TrashedPin } from "@/store/types";
import { fetchRemoteBackup, restoreFromBackup } from "./restore";

/**
 * Made before the imports run, since the mocks are moved up there too.
 */
const cloud = vi.hoisted(() => ({ confirmAccount: async () => {}, read: vi.fn<() => unknown>() }));
vi.mock("@/cloud/client", () => ({ auth: { currentUser: { uid: "ann" } } }));
vi.mock("./cloud", () => ({ backupCloud: () => cloud }));

const EMPTY = { pins: [], groups: [], trails: {}, guesses: [] };
const trail = (pinId: string): Trail => ({
  pinId,
  startedAt: 1,
  endedAt: 2,
  intervalM: 3,
  points: [1, 2].map((t) => ({ latitude: 47, longitude: 8, t, accuracy: 5 })),
});

beforeEach(() => useAppStore.setState(useAppStore.getInitialState()));

test("restored guesses unlock their trophies without a notice", () => {
  const guess = { id: "g", pinId: "lm-big-ben", timestamp: 1, errorDegrees: 1 } as Guess;
  const raw = { ...EMPTY, guesses: [guess] };
  const { guessesAdded } = restoreFromBackup(raw);
  const { trophies, trophyToasts } = useAppStore.getState();
  expect(guessesAdded).toBe(1);
  expect(Object.keys(trophies)).toEqual(["firstLandmark", "bullseye"]);
  expect(trophyToasts).toEqual([]);
});

// After the title come the account given with the backup, the one the store held before, and the
// paths expected in the queue.
test.each([
  ["of the same account gets none", "ann", "ann", []],
  ["that was just switched on gets this phone's own", "ann", null, ["pins/car"]],
  ["gets those of an unknown account", undefined, "ann", ["pins/hut"]],
])("after a restore, a backup %s", (_, account, backupAccount, queued) => {
  const pins = [examplePin({ name: "car" })];
  // The car is only on this phone and the hut only in the backup, so a queued path tells which
  // side's record is to be sent.
  useAppStore.setState({ cloudBackupEnabled: true, backupAccount, backupQueue: {}, pins });
  restoreFromBackup({ ...EMPTY, pins: [examplePin({ name: "hut" })], account });
  const state = useAppStore.getState();
  expect(state.pins).toHaveLength(2);
  expect(state.backupAccount).toBe("ann");
  expect(Object.values(state.backupQueue).map(({ path }) => path)).toEqual(queued);
});

test("restored pins have no photo", () => {
  restoreFromBackup({ ...EMPTY, pins: [examplePin({ photoUri: "file:///hut.jpg" })] });
  expect(useAppStore.getState().pins).toMatchObject([{ photoUri: null }]);
});

test("trails are found and restored with their pins, or if these are in the trash here", async () => {
  const [hut, car, tent] = ["hut", "car", "tent"].map((name) => examplePin({ name }));
  useAppStore.setState({ trashedPins: [car, tent] as TrashedPin[] });
  const trails = { hut: trail("hut"), car: trail("car"), lost: trail("lost") };
  // The tent is in the backup and in the trash here, the car only in the trash; the lost trail has
  // no pin in either.
  cloud.read.mockReturnValue({ pins: { hut, tent }, trails });
  const backup = await fetchRemoteBackup();
  // The hut's trail counts through the backup's pin, the car's through the trash.
  expect(backup?.trails).toBe(2);
  const { pinsAdded, trailsAdded } = restoreFromBackup(backup!.raw);
  // Only the hut is added as a pin, because the tent is in the trash; the car's trail comes
  // although its pin stays there.
  expect([pinsAdded, trailsAdded]).toEqual([1, 2]);
  expect(Object.keys(useAppStore.getState().trails)).toEqual(["hut", "car"]);
});
