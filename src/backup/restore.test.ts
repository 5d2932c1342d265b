import { beforeEach, expect, test, vi } from "vitest";
import { useAppStore } from "@/store/appStore";
import { examplePin } from "@/store/examplePin";
import type { Guess, Trail, TrashedPin } from "@/store/types";
import { restoreFromBackup } from "./restore";

vi.mock("@/account/cloud", () => ({ auth: {} }));
vi.mock("./cloud", () => ({}));

const EMPTY = { pins: [], groups: [], trails: {}, guesses: [] };
const trail = (pinId: string): Trail => ({
  pinId,
  startedAt: 1,
  endedAt: 2,
  intervalM: 3,
  points: [],
});

beforeEach(() => useAppStore.setState(useAppStore.getInitialState()));

test("restored guesses unlock their trophies without a notice", () => {
  const guess = { id: "g", pinId: "lm-big-ben", timestamp: 1, errorDegrees: 1 } as Guess;
  const raw = { ...EMPTY, guesses: [guess] };
  const { guessesAdded } = restoreFromBackup({ raw, account: "ann" });
  const { trophies, trophyToasts } = useAppStore.getState();
  expect(guessesAdded).toBe(1);
  expect(Object.keys(trophies)).toEqual(["firstLandmark", "bullseye"]);
  expect(trophyToasts).toEqual([]);
});

test.each([
  ["was written before", "ann", []],
  ["has just been switched on", null, ["pins/car"]],
])("a backup that %s doesn't get the restored records back", (_, backupAccount, queued) => {
  const pins = [examplePin({ name: "car" })];
  useAppStore.setState({ cloudBackupEnabled: true, backupAccount, backupQueue: {}, pins });
  const raw = { ...EMPTY, pins: [examplePin({ name: "hut" })] };
  restoreFromBackup({ raw, account: "ann" });
  const state = useAppStore.getState();
  expect(state.pins).toHaveLength(2);
  expect(state.backupAccount).toBe("ann");
  expect(Object.values(state.backupQueue).map(({ path }) => path)).toEqual(queued);
});

test("trails are restored with their pins, or if these are in the trash here", () => {
  const trashed = examplePin({ name: "car" }) as TrashedPin;
  useAppStore.setState({ trashedPins: [trashed] });
  const trails = { hut: trail("hut"), car: trail("car"), lost: trail("lost") };
  const raw = { ...EMPTY, pins: [examplePin({ name: "hut" }), trashed], trails };
  const { pinsAdded, trailsAdded } = restoreFromBackup({ raw, account: "ann" });
  expect([pinsAdded, trailsAdded]).toEqual([1, 2]);
  expect(Object.keys(useAppStore.getState().trails)).toEqual(["hut", "car"]);
});
