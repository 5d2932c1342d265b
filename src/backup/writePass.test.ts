/*
 * Tests writePass against an in-memory database with access rules, using the real app store as the
 * state of a phone. A phone made by phone() keeps its state as JSON between steps, and each step
 * loads it into the one shared store, edits it and, with backUp, runs a pass through cloudOf.
 * Phones therefore take turns, and store() shows the one that ran last. The hooks beforeWrite and
 * afterWrite inject failures or edits around a write; beforeEach clears them and creates an empty
 * database.
 */
import { beforeEach, expect, test, vi } from "vitest";
import * as device from "@/platform/storage/fake";
import { useAppStore } from "@/store/appStore";
import { examplePin } from "@/store/examplePin";
import type { Guess, Pin, PinGroup, Trail } from "@/store/types";
import { createDatabase, toChanges } from "../../services/cloud/database/database.ts";
import { toJson } from "../../services/cloud/database/value.ts";
import { parseRules } from "../../services/cloud/rules/rules.ts";
import { readBackup } from "./backupDocument";
import type { BackupCloud } from "./cloud";
import { writePass } from "./writePass";

vi.mock("@/platform/appInfo", () => ({ APP_VERSION: "1.10.0" }));
vi.mock("@/cloud/rest", () => ({ SERVER_TIME: { ".sv": "timestamp" } }));

const pinOf = (name: string, fields: Partial<Pin> = {}) => examplePin({ name, ...fields });
const store = () => useAppStore.getState();

/**
 * Accuracy alternates between 4 and null, so three points have 4, null, 4 and null values are
 * covered too.
 */
const trail = (pinId: string, points = 3): Trail => ({
  pinId,
  startedAt: 1,
  endedAt: 2,
  intervalM: 3,
  points: Array.from({ length: points }, (_, at) => ({
    latitude: 46 + at / 1e5,
    longitude: 7,
    t: at,
    accuracy: at % 2 ? null : 4,
  })),
});

/**
 * Gives both sides of a comparison the same order, since records come back by key and not in the
 * phone's order.
 */
const byId = (one: Pin, other: Pin) => (one.id < other.id ? -1 : 1);

const OWN = { ".read": "auth.uid == $uid", ".write": "auth.uid == $uid" };
let database: ReturnType<typeof createDatabase>;
/** Paths of the records in each write of the last pass. */
let written: string[][];
/** Called before and after a write reaches the database. */
let beforeWrite: (() => void | Promise<void>) | null;
let afterWrite: (() => void) | null;

/**
 * As beforeWrite it stops the write before the database has changed; as afterWrite the data has
 * arrived and only the reply is lost.
 */
const noNetwork = () => {
  throw new Error("No network");
};

// oxlint-disable-next-line typescript/no-explicit-any
const documentOf = (uid = "ann") => toJson(database.valueAt(["users", uid])) as any;
const keysOf = (collection: string) => Object.keys(documentOf()?.[collection] ?? {}).toSorted();
/**
 * Writes directly to the database as the given user, without a phone. Keys may be paths such as
 * "pins/hut".
 */
const merge = (value: object, uid = "ann") =>
  database.write(
    { uid, provider: "google.com", token: {} },
    toChanges(["users", uid], value, true),
  );

const cloudOf = (uid: string): BackupCloud => ({
  read: async (collection) => documentOf(uid)?.[collection!] ?? null,
  async merge(update) {
    // The copy drops undefined fields, as sending JSON would, and fixes the values before
    // beforeWrite can edit the store.
    const value = JSON.parse(JSON.stringify(update));
    // Noted before the write is tried, so failed writes are listed too.
    written.push(Object.keys(value).filter((path) => path !== "meta"));
    await beforeWrite?.();
    merge(value, uid);
    afterWrite?.();
  },
  confirmAccount: async () => {},
});

/** A phone whose app is started again for each step, with the state that was saved last. */
function phone(state: Partial<ReturnType<typeof store>>) {
  let saved = JSON.stringify(state);
  function run(edit = () => {}) {
    // The initial state comes first, so nothing of the phone that ran before remains in the shared
    // store.
    useAppStore.setState({ ...useAppStore.getInitialState(), ...JSON.parse(saved) });
    edit();
    save();
  }
  function save() {
    // Only these fields survive a restart. The time of the last backup isn't among them, so each
    // step begins with its initial value.
    const { pins, trashedPins, groups, guesses, trails, backupAccount, backupQueue } = store();
    const fields = { pins, trashedPins, groups, guesses, trails, backupAccount, backupQueue };
    saved = JSON.stringify(fields);
  }
  return {
    /** The app is killed right after the edit. */
    run,
    async backUp(edit = () => {}, uid = "ann") {
      run(edit);
      written = [];
      try {
        await writePass(cloudOf(uid), uid, () => {});
      } finally {
        // Also after a failed pass, because the queue then holds what is still to be written.
        save();
      }
    },
  };
}

beforeEach(() => {
  database = createDatabase(parseRules({ rules: { users: { $uid: OWN } } }));
  beforeWrite = afterWrite = null;
});

test("all records are written first, then each that has changed", async () => {
  const group: PinGroup = { id: "g", name: "Huts", color: "red", createdAt: 1, collapsed: false };
  const a = phone({
    pins: [pinOf("hut", { groupId: "g" }), pinOf("car")],
    groups: [group],
    trails: { hut: trail("hut") },
  });
  await a.backUp();
  expect(written).toEqual([["pins/hut", "pins/car", "groups/g", "trails/hut"]]);
  expect(documentOf().meta).toMatchObject({ schemaVersion: 1, platform: "android" });
  await a.backUp();
  expect(written).toEqual([]);
  await a.backUp(() => store().updatePin("car", { notes: "Level 3" }));
  expect(written).toEqual([["pins/car"]]);
  await a.backUp(() => store().deletePin("car"));
  expect(keysOf("pins")).toEqual(["hut"]);
  await a.backUp(() => store().restorePin("car"));
  expect(documentOf().pins.car.notes).toBe("Level 3");
  // Deleting the group also changes the pin in it, so both must reach the backup. The database
  // keeps no empty collection, hence groups is gone altogether.
  await a.backUp(() => store().deleteGroup("g"));
  expect(documentOf().pins.hut).not.toHaveProperty("groupId");
  expect(documentOf()).not.toHaveProperty("groups");
});

test("what one phone deletes stays deleted after another has written, and nothing else is lost", async () => {
  const shared = { pins: [pinOf("hut"), pinOf("car")] };
  const [a, b] = [phone(shared), phone({ pins: [...shared.pins, pinOf("boat")] })];
  await a.backUp();
  await b.backUp();
  await a.backUp(() => store().deletePin("hut"));
  // This phone still has the hut, but it hasn't changed there, so only the car is written and the
  // deletion stands.
  await b.backUp(() => store().updatePin("car", { notes: "Level 3" }));
  await a.backUp(() => void store().addGroup("Huts", "red"));
  // A pass doesn't bring records of other phones here: the boat is in the backup but not in this
  // store.
  expect(store().pins).toEqual([pinOf("car")]);
  expect(keysOf("pins")).toEqual(["boat", "car"]);
  expect(documentOf().pins.car.notes).toBe("Level 3");
});

test("changes are written after the app was killed, or the write failed or its reply was lost", async () => {
  const a = phone({ pins: [pinOf("hut"), pinOf("car"), pinOf("boat")] });
  await a.backUp();
  a.run(() => {
    store().updatePin("hut", { notes: "Open" });
    store().deletePin("car");
  });
  beforeWrite = noNetwork;
  await expect(a.backUp()).rejects.toThrow("No network");
  beforeWrite = null;
  afterWrite = noNetwork;
  await expect(a.backUp(() => store().deletePin("boat"))).rejects.toThrow("No network");
  afterWrite = null;
  // The deletion of the boat did arrive, though the phone got no reply. Restoring the pin must
  // therefore write it again and not just cancel the queued deletion.
  await a.backUp(() => store().restorePin("boat"));
  expect(keysOf("pins")).toEqual(["boat", "hut"]);
  expect(documentOf().pins.hut.notes).toBe("Open");
});

test("a record that changes during its write is written again", async () => {
  const a = phone({ pins: [pinOf("hut"), pinOf("car")] });
  // Clears itself first, so that the edit happens once and the follow-up write in the same pass
  // goes through undisturbed.
  beforeWrite = () => {
    beforeWrite = null;
    store().updatePin("hut", { notes: "Open" });
    store().deletePin("car");
  };
  await a.backUp();
  expect(documentOf().pins).toEqual({ hut: expect.objectContaining({ notes: "Open" }) });
});

test("a phone that has lost records removes nothing from the backup", async () => {
  const full = { pins: [pinOf("hut"), pinOf("car")], trails: { hut: trail("hut") } };
  await phone(full).backUp();
  await phone({}).backUp();
  expect(written).toEqual([]);
  // The queue calls both records changed, not deleted, but the pin is missing from the phone and
  // the trail has no points. Neither may replace the good copy: the hut and the 3 points must
  // remain.
  const queue = Object.fromEntries(
    ["pins/hut", "trails/hut"].map((path) => [path, { path, isDeleted: false }]),
  );
  const damaged = { backupAccount: "ann", backupQueue: queue, trails: { hut: trail("hut", 0) } };
  await phone(damaged).backUp(() => void store().addGroup("Huts", "red"));
  expect([keysOf("pins"), documentOf().trails.hut.points.length]).toEqual([["car", "hut"], 3]);
});

test("a change is stored on the phone before it is written to the backup", async () => {
  // Storing is slowed down, so a pass that didn't wait for it would reach the database first and
  // fail the check in beforeWrite.
  device.pace.delayMs = () => 20;
  beforeWrite = () => expect([...device.stored.values()].join()).toContain("Level 3");
  await phone({ pins: [pinOf("car")] }).backUp(() =>
    store().updatePin("car", { notes: "Level 3" }),
  );
  expect(keysOf("pins")).toEqual(["car"]);
  device.pace.delayMs = () => 0;
});

test("while the phone can't store its state, new pins are written, but none is deleted", async () => {
  vi.spyOn(console, "warn").mockReturnValue();
  const a = phone({ pins: [pinOf("hut")] });
  await a.backUp();
  device.failures.write.push(...Array.from({ length: 9 }, () => new Error("Disk full")));
  await a.backUp(() => {
    store().deletePin("hut");
    store().addPin(pinOf("car"));
  });
  // The hut is still there beside the new car. A deletion waits until the phone has stored it,
  // whereas a new pin can be written at once.
  expect(Object.values(documentOf().pins)).toHaveLength(2);
  // Drops the errors that are left, so storing works again and the next pass can delete the hut.
  device.failures.write.length = 0;
  await a.backUp();
  expect(Object.values(documentOf().pins)).toMatchObject([{ name: "car" }]);
});

test.each([
  ["switched off and on", "ann", () => store().setCloudBackupEnabled(true)],
  ["used with another account", "bob", () => {}],
])("a backup that is %s gets all records and loses none", async (_, uid, change) => {
  merge({ "pins/car": pinOf("car") }, uid);
  const a = phone({ pins: [pinOf("hut"), pinOf("car")] });
  await a.backUp();
  // The car is deleted before the switch or the change of account. That deletion must not be
  // carried over, so the car stays in the backup while the edited hut is written.
  await a.backUp(() => {
    store().deletePin("car");
    store().updatePin("hut", { notes: "Open" });
    change();
  }, uid);
  expect(documentOf(uid).pins).toMatchObject({ hut: { notes: "Open" }, car: { name: "car" } });
});

test("lists of earlier versions are moved to own keys, also by two phones at once", async () => {
  // Number keys stand for a list with gaps. The hut moves from 0 to its id; the record at 3 has no
  // id and stays; the pin whose id is "9" goes to "_9", where it can't be taken for a list
  // position.
  const pins = { 0: pinOf("hut"), 3: { latitude: 47 }, 9: pinOf("9") };
  const guess = { id: "g", pinId: "x" };
  merge({ pins, guesses: [guess] });
  const [a, b] = [phone({ pins: [pinOf("car")] }), phone({ pins: [pinOf("boat")] })];
  beforeWrite = noNetwork;
  await expect(a.backUp()).rejects.toThrow("No network");
  beforeWrite = async () => {
    beforeWrite = null;
    // The other phone runs a whole pass inside this one's write, so this phone's state is put
    // aside and set again afterwards.
    const state = store();
    await b.backUp();
    useAppStore.setState(state);
  };
  await a.backUp();
  await a.backUp();
  expect(keysOf("pins")).toEqual(["3", "_9", "boat", "car", "hut"]);
  expect(documentOf().guesses).toEqual({ g: guess });
});

test("a record that was written after the list of an earlier version replaces its copy there", async () => {
  merge({ pins: [pinOf("hut"), pinOf("car")] });
  // The hut now exists twice, in the list and under its own key, and the copy under its own key
  // must win.
  merge({ "pins/hut": pinOf("hut", { notes: "Open" }) });
  const notes = () => readBackup(documentOf()).pins.map((pin) => [pin.name, pin.notes]);
  const expected = [
    ["hut", "Open"],
    ["car", undefined],
  ];
  expect(notes()).toEqual(expected);
  // This phone has no records, yet its pass still moves the list.
  await phone({}).backUp();
  expect(notes().toSorted()).toEqual(expected.toSorted());
  expect(keysOf("pins")).toEqual(["car", "hut"]);
});

test("a large backup is written in parts, and continued after a failure", async () => {
  const trails = Object.fromEntries(["a", "b", "c"].map((id) => [id, trail(id, 9000)]));
  const a = phone({ pins: [pinOf("hut")], trails });
  let count = 0;
  beforeWrite = () => {
    count += 1;
    // Two writes succeed and leave trails a and b; the third fails. The next pass writes just
    // trail c, so progress must be recorded after each write and not at the end of the pass.
    if (count === 3) noNetwork();
  };
  await expect(a.backUp()).rejects.toThrow("No network");
  expect(keysOf("trails")).toEqual(["a", "b"]);
  expect(store().backupLastSyncedAt).toBeNull();
  await a.backUp();
  expect(store().backupLastSyncedAt).not.toBeNull();
  expect(written).toEqual([["trails/c"]]);
  expect(readBackup(documentOf()).trails).toEqual(trails);
});

/** Random integers below a limit, the same in every run (a linear congruential generator). */
function randomFrom(seed: number) {
  let state = seed;
  return (below: number) => {
    // Keeps the state an unsigned 32-bit integer, so the quotient lies from 0 to below 1. A state
    // of 2 ** 31 with a limit of 5 gives 2, and a limit of 0 gives 0.
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return Math.floor((state / 2 ** 32) * below);
  };
}

test.each(Array.from({ length: 20 }, (_, seed) => seed))(
  "the backup equals the phone after random edits, failures and kills (run %i)",
  async (seed) => {
    const random = randomFrom(seed);
    const a = phone({});
    let count = 0;
    function edit(): void {
      const { pins, trashedPins, addPin, updatePin, deletePin, restorePin } = store();
      const pin = pins[random(pins.length)];
      const kind = random(5);
      // Without pins the index is 0 and pin is undefined, so one is added whatever the kind.
      // Otherwise two of five kinds add, and restoring does nothing while the trash is empty.
      if (!pin || kind < 2) addPin(pinOf("new"));
      else if (kind === 2) updatePin(pin.id, { notes: `edit ${++count}` });
      else if (kind === 3) deletePin(pin.id);
      else if (trashedPins[0]) restorePin(trashedPins[0].id);
    }
    for (let step = 0; step < 40; step++) {
      // 0 edits and kills the app before the pass, 1 fails before a write, 2 loses the reply, 3
      // edits during a write, and 4 leaves the pass undisturbed.
      const event = random(5);
      if (event === 0) a.run(edit);
      if (event === 1) beforeWrite = noNetwork;
      if (event === 2) afterWrite = noNetwork;
      if (event === 3) {
        beforeWrite = () => {
          beforeWrite = null;
          edit();
        };
      }
      // Only the injected failure is accepted; an error with another message fails the run.
      await a.backUp(edit).catch((error: Error) => expect(error.message).toBe("No network"));
      // A pass that had nothing to write leaves its hook unused, and it must not reach the next
      // step.
      beforeWrite = afterWrite = null;
    }
    // A last pass without failures has to catch up on everything that is still queued.
    await a.backUp();
    expect(readBackup(documentOf()).pins.toSorted(byId)).toEqual(store().pins.toSorted(byId));
  },
);

test("empty values are restored, and invalid records don't affect the others", () => {
  const guess = { id: "g", pinId: "x", timestamp: 1, guessBearing: 0, actualBearing: 0 };
  const scored: Guess = {
    ...guess,
    distanceMeters: 1,
    errorDegrees: 0,
    score: 9,
    confidence: "high",
  };
  // The empty text, the empty list and the zero bearings above are valid values. The database
  // keeps no empty list, so reading has to put it back.
  const elevation = { spacingM: 9, lengthM: 9, provider: "", fetchedAt: 1, altitudesM: [] };
  const walk: Trail = { ...trail("lost"), elevation: { ...elevation, unavailable: true } };
  const place = { latitude: 47, longitude: 8 };
  // None of the three pins has a usable id: it is missing, a number or empty. The broken guess and
  // trail lack required fields, and the valid ones beside them must still be read.
  merge({
    pins: [place, { ...place, id: 5 }, { ...place, id: "" }],
    guesses: [scored, { id: "broken" }],
    trails: { lost: walk, bad: { points: [], startedAt: 1 } },
  });
  const restored = { pins: [], groups: [], guesses: [scored], trails: { lost: walk } };
  expect(readBackup(documentOf())).toEqual(restored);
});
