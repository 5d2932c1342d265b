import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { useAppStore } from "@/store/appStore";
import type { Guess, Pin, Trail } from "@/store/types";
import { createDatabase, toChanges } from "../../services/cloud/database/database.ts";
import { toJson } from "../../services/cloud/database/value.ts";
import { parseRules } from "../../services/cloud/rules/rules.ts";
import { readBackup } from "./backupDocument";
import type { BackupCloud } from "./cloud";
import { writePass } from "./writePass";

vi.mock("@/platform/appInfo", () => ({ APP_VERSION: "1.10.0" }));

const examplePin = ({ name }: { name: string }): Pin => ({
  id: name,
  name,
  latitude: 47,
  longitude: 8,
  category: "tent",
  photoUri: null,
  createdAt: 0,
  unseen: false,
});
const pinOf = (name: string) => examplePin({ name });
const store = () => useAppStore.getState();
const NOTHING = { pins: [], groups: [], trails: {}, guesses: [], trashedPins: [] };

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

/** State in the phone's storage during a write. */
let saved: ReturnType<typeof pick>;
let database: ReturnType<typeof createDatabase>;
/** Paths in each write. */
let written: string[][];
/** Called during a write, before it reaches the database. */
let duringWrite: (() => void | Promise<void>) | null;
/** Called after a write has reached the database. */
let afterWrite: (() => void) | null;
const ann = { uid: "ann", provider: "google.com", token: {} };
// oxlint-disable-next-line typescript/no-explicit-any
const document = () => toJson(database.valueAt(["users", "ann"])) as any;
const merge = (value: object) => database.write(ann, toChanges(["users", "ann"], value, true));

const cloud: BackupCloud = {
  readMeta: async () => structuredClone(document()?.meta),
  readAll: async () => structuredClone(document()),
  async merge(update) {
    saved = pick(store());
    const value = JSON.parse(JSON.stringify(update));
    written.push(Object.keys(value).filter((path) => !path.startsWith("meta/")));
    await duringWrite?.();
    merge(value);
    afterWrite?.();
  },
  confirmAccount: vi.fn<BackupCloud["confirmAccount"]>(async () => {}),
};

function pick({ pins, groups, trails, guesses, trashedPins, ...state }: ReturnType<typeof store>) {
  const { backupDeviceId, backupBase, backupChanges } = state;
  const known = { backupDeviceId, backupBase, backupChanges };
  return { pins, groups, trails, guesses, trashedPins, ...known };
}

/** A phone with this state. `backUp` runs the app on it until a write pass has ended. */
function phone(name: string, pins: Pin[], more: Partial<ReturnType<typeof store>> = {}) {
  const unsaid = { backupBase: null, backupChanges: {} };
  let state = { ...NOTHING, pins, backupDeviceId: name, ...unsaid, ...more };
  return {
    /** `isKilled`: the app ends without saving the state after the pass. */
    async backUp(edit = () => {}, isKilled = false) {
      useAppStore.setState(state);
      edit();
      saved = pick(store());
      written = [];
      try {
        await writePass(cloud, "ann", () => {});
      } finally {
        state = isKilled ? JSON.parse(JSON.stringify(saved)) : pick(store());
      }
      return store().pins.map(({ id }) => id);
    },
    restart(found: Partial<typeof state> = {}) {
      state = JSON.parse(JSON.stringify({ ...state, ...found }));
    },
  };
}

const OWN = { ".read": "auth.uid == $uid", ".write": "auth.uid == $uid" };

beforeEach(() => {
  database = createDatabase(parseRules({ rules: { users: { $uid: OWN } } }));
  duringWrite = afterWrite = null;
  useAppStore.setState(useAppStore.getInitialState());
});
afterEach(() => void vi.useRealTimers());

test("only changed fields are written, and nothing without a change", async () => {
  const a = phone("A", [examplePin({ name: "hut" }), examplePin({ name: "car" })], {
    trails: { hut: trail("hut"), car: trail("car") },
  });
  await a.backUp();
  expect(written).toEqual([["pins/hut", "pins/car", "trails/hut", "trails/car"]]);
  await a.backUp();
  expect(written).toEqual([]);
  await a.backUp(() => store().updatePin("car", { notes: "Level 3" }));
  expect(written).toEqual([["pins/car/notes"]]);
  await a.backUp(() => store().deletePin("car"));
  expect(written).toEqual([["pins/car"]]);
  expect(Object.keys(document().pins)).toEqual(["hut"]);
  await a.backUp(() => {
    useAppStore.setState(({ pins }) => ({ pins: [...pins, pinOf("boat")] }));
    store().updatePin("boat", { notes: "Green" });
  });
  expect(written).toEqual([["pins/boat"]]);
  expect(document().meta).toMatchObject({ deviceId: "A", schemaVersion: 1, platform: "android" });
});

test("changes of another phone are merged before a write, and neither phone reverts the other's", async () => {
  const [a, b] = [phone("A", [examplePin({ name: "hut" })]), phone("B", [])];
  await a.backUp();
  expect(await b.backUp()).toEqual(["hut"]);
  expect(written).toEqual([]);
  await b.backUp(() => store().updatePin("hut", { notes: "Key under the stone" }));

  expect(
    await a.backUp(() =>
      store().importBackup({ ...NOTHING, pins: [...store().pins, examplePin({ name: "car" })] }),
    ),
  ).toEqual(["hut", "car"]);
  expect(document().pins.hut.notes).toBe("Key under the stone");

  // Phone A deletes a pin that B has changed: it stays in the backup, but does not come back to A.
  await a.backUp(() => store().deletePin("hut"));
  await b.backUp();
  expect(Object.keys(document().pins).toSorted()).toEqual(["car", "hut"]);
  expect(await a.backUp()).toEqual(["car"]);
  expect(Object.keys(document().pins).toSorted()).toEqual(["car", "hut"]);
});

test("phones that change the same pin keep each other's changes", async () => {
  const tent = { ...pinOf("tent"), expiresAt: 1 };
  const [a, b] = [phone("A", [pinOf("hut"), pinOf("car"), tent]), phone("B", [])];
  await a.backUp();
  await b.backUp();
  await b.backUp(() => {
    store().updatePin("hut", { notes: "Key under the stone" });
    store().updatePin("car", { notes: "Level 3" });
    store().updatePin("tent", { notes: "By the lake" });
  });
  // The first pin is edited, the second deleted, and the third has expired.
  const ids = await a.backUp(() => {
    store().updatePin("hut", { unseen: true });
    store().deletePin("car");
    useAppStore.setState({ pins: store().pins.filter(({ id }) => id !== "tent") });
  });
  expect(document().pins).toMatchObject({
    hut: { notes: "Key under the stone", unseen: true },
    car: { notes: "Level 3" },
    tent: { notes: "By the lake" },
  });
  expect(ids).toEqual(["hut", "tent"]);
});

test("a phone that has lost its state or its pins removes nothing from the backup", async () => {
  const [a, b] = [phone("A", [pinOf("hut"), pinOf("car")]), phone("B", [])];
  await a.backUp();
  await b.backUp();
  await a.backUp(() => store().updatePin("hut", { notes: "Key under the stone" }));

  const old = phone("B", [{ ...pinOf("hut"), notes: "Closed" }]);
  expect(await old.backUp()).toEqual(["hut", "car"]);
  expect(document().pins.hut.notes).toBe("Key under the stone");
  await old.backUp(() => store().updatePin("hut", { name: "Hut" }));
  expect(document().pins.hut).toMatchObject({ name: "Hut", notes: "Key under the stone" });

  // The pins are lost without being deleted, for instance because the stored state was damaged.
  await a.backUp(() => useAppStore.setState({ pins: [], trails: {} }));
  a.restart({ pins: [] });
  await a.backUp();
  expect(Object.keys(document().pins)).toEqual(["hut", "car"]);
});

test("a write whose reply is lost is neither reverted nor repeated", async () => {
  const a = phone("A", [pinOf("hut"), pinOf("car")]);
  await a.backUp();
  afterWrite = () => {
    throw new Error("No network");
  };
  const edit = () => {
    store().updatePin("hut", { notes: "Open" });
    store().deletePin("car");
  };
  await expect(a.backUp(edit)).rejects.toThrow("No network");
  afterWrite = null;
  a.restart();
  expect(await a.backUp(() => store().restorePin("car"))).toEqual(["car", "hut"]);
  expect(document().pins).toMatchObject({ hut: { notes: "Open" }, car: { name: "car" } });
});

test("changes after a write whose reply was lost are written too, even if another phone wrote since", async () => {
  const [a, b] = [phone("A", [pinOf("hut")]), phone("B", [pinOf("car")])];
  afterWrite = () => {
    throw new Error("No network");
  };
  await expect(a.backUp()).rejects.toThrow("No network");
  afterWrite = null;
  await b.backUp();
  await a.backUp(() => store().updatePin("hut", { notes: "Open" }));
  expect(document().pins.hut.notes).toBe("Open");
});

test("two phones that write at the same time lose nothing and get each other's changes", async () => {
  const [a, b] = [phone("A", [examplePin({ name: "hut" })]), phone("B", [])];
  await a.backUp();
  await b.backUp();
  const add = (name: string) => () =>
    store().importBackup({ ...store(), pins: [...store().pins, examplePin({ name })] });
  duringWrite = () => {
    const meta = { "meta/deviceId": "B", "meta/updatedAt": 5, "meta/devices/B": 5 };
    merge({ "pins/boat": examplePin({ name: "boat" }), ...meta });
  };
  expect(await a.backUp(add("car"))).toEqual(["hut", "car", "boat"]);
  expect(Object.keys(document().pins).toSorted()).toEqual(["boat", "car", "hut"]);

  // An edit of a pin that another phone deletes at the same time restores the whole pin.
  duringWrite = () => {
    merge({ "pins/hut": null, "meta/deviceId": "B", "meta/updatedAt": 6, "meta/devices/B": 6 });
    duringWrite = null;
  };
  await a.backUp(() => store().updatePin("hut", { notes: "Open" }));
  expect(document().pins.hut).toMatchObject({ notes: "Open", latitude: 47 });
});

test("a temporary pin that is restored for good loses its expiry in the backup too", async () => {
  const [a, b] = [phone("A", [{ ...pinOf("tent"), expiresAt: 1 }]), phone("B", [pinOf("car")])];
  await a.backUp();
  await b.backUp();
  await a.backUp(() => {
    store().deletePin("tent");
    store().restorePin("tent");
  });
  expect(document().pins.tent).not.toHaveProperty("expiresAt");
});

test("changes made under another account remove nothing, and later edits are written", async () => {
  const a = phone("A", [pinOf("hut"), pinOf("car")]);
  await a.backUp();
  a.restart({
    pins: [{ ...pinOf("hut"), notes: "Open" }],
    backupBase: { uid: "bob", stamps: {}, positions: {} },
    backupChanges: { "pins/car": { members: [], isNew: false, removed: { ...pinOf("car") } } },
  });
  expect(await a.backUp()).toEqual(["hut", "car"]);
  expect(document().pins).toMatchObject({ hut: { notes: "Open" }, car: { name: "car" } });
});

test("a document of an early release is read with its gaps, and its records keep their positions", async () => {
  const [hut, car] = [examplePin({ name: "hut" }), examplePin({ name: "car" })];
  const pins = { 0: hut, 3: { latitude: "?" }, 9: car };
  merge({ pins, meta: { deviceId: "old", updatedAt: 7 } });
  const a = phone("A", [{ ...hut, notes: "mine" }, examplePin({ name: "9" })]);
  expect(await a.backUp()).toEqual(["hut", "9", "car"]);
  expect(Object.keys(document().pins)).toEqual(["0", "3", "9", "_9"]);
});

test("an interrupted write keeps the old records, and continues with the rest", async () => {
  const a = phone("A", [examplePin({ name: "hut" })], {
    trails: Object.fromEntries(["a", "b", "c"].map((id) => [id, trail(id, 9000)])),
  });
  let count = 0;
  duringWrite = () => {
    count += 1;
    if (count === 3) throw new Error("No network");
  };
  await expect(a.backUp()).rejects.toThrow("No network");
  expect(Object.keys(document().trails)).toEqual(["a", "b"]);
  await a.backUp();
  expect(written).toEqual([["trails/c"]]);
  expect(readBackup(document()).backup.trails).toEqual(store().trails);
});

test("a trail without readable points doesn't replace its copy in the backup", async () => {
  const a = phone("A", [pinOf("hut")], { trails: { hut: trail("hut") } });
  await a.backUp();
  await a.backUp(() => useAppStore.setState({ trails: { hut: trail("hut", 0) } }));
  expect(document().trails.hut.points).toHaveLength(3);
});

test("empty values are restored, and invalid records don't affect the others", () => {
  const guess = { id: "g", pinId: "x", timestamp: 1, guessBearing: 0, actualBearing: 0 };
  const scored: Guess = {
    ...guess,
    distanceMeters: 1,
    errorDegrees: 0,
    score: 9,
    confidence: "high",
  };
  const elevation = { spacingM: 9, lengthM: 9, provider: "", fetchedAt: 1, altitudesM: [] };
  const walk: Trail = { ...trail("lost"), elevation: { ...elevation, unavailable: true } };
  merge({
    guesses: [scored, { id: "broken" }],
    trails: { lost: walk, bad: { points: [], startedAt: 1 } },
  });
  const { backup } = readBackup(document());
  expect(backup).toEqual({ pins: [], groups: [], guesses: [scored], trails: { lost: walk } });
});

test("invalid replies add nothing and don't cause endless writes", async () => {
  const { readMeta, readAll } = cloud;
  const place = { latitude: 47, longitude: 8 };
  const odd = { pins: [place, { ...place, id: 5 }, { ...place, id: "" }], deviceId: {} };
  cloud.readMeta = cloud.readAll = async () => odd;
  const a = phone("A", [pinOf("hut")]);
  let writes = 0;
  duringWrite = () => {
    writes += 1;
    if (writes === 9) throw new Error("Endless writes");
  };
  expect(await a.backUp()).toEqual(["hut"]);
  expect(await a.backUp()).toEqual(["hut"]);
  Object.assign(cloud, { readMeta, readAll });
});

/** Random integers below a limit, the same in every run (a linear congruential generator). */
function randomFrom(seed: number) {
  let state = seed;
  return (below: number) => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return Math.floor((state / 2 ** 32) * below);
  };
}

test.each(Array.from({ length: 40 }, (_, seed) => seed))(
  "two phones and an early release lose nothing when writes fail at random (run %i)",
  async (seed) => {
    // A clock that stands still shows that nothing depends on it.
    vi.useFakeTimers({ toFake: ["Date"], now: 0 });
    const random = randomFrom(seed);
    const phones = [phone("A", []), phone("B", [])];
    /** The last edits: phone A changes the notes of pins, phone B their names. */
    const edits = new Map<string, { notes?: string; name?: string }>();
    const deleted = new Set<string>();
    const early: Pin[] = [];
    let count = 0;

    /** Early releases replace the whole list and all of `meta`. */
    function earlyWrites(): void {
      early.unshift(pinOf(`early ${++count}`));
      merge({ pins: early, meta: { deviceId: "early", updatedAt: { ".sv": "timestamp" } } });
    }
    function edit(who: number): void {
      const { pins, trashedPins, updatePin, deletePin, restorePin } = store();
      const pin = pins[random(pins.length)];
      const kind = random(6);
      if (!pin || kind < 2) {
        useAppStore.setState({ pins: [pinOf(`pin ${++count}`), ...pins] });
      } else if (kind < 4) {
        const change = { [who ? "name" : "notes"]: `edit ${++count}` };
        updatePin(pin.id, change);
        edits.set(pin.id, { ...edits.get(pin.id), ...change });
      } else if (kind === 4) {
        deletePin(pin.id);
        deleted.add(pin.id);
      } else if (trashedPins[0]) {
        restorePin(trashedPins[0].id);
      }
    }
    const breakOff = () => {
      throw new Error("No network");
    };

    const isConcurrent = seed % 2 === 1;
    for (let step = 0; step < 25; step++) {
      const who = random(2);
      const event = random(5);
      if (event === 0) duringWrite = breakOff;
      if (event === 1 && !isConcurrent) afterWrite = breakOff;
      if (event === 1 && isConcurrent) {
        duringWrite = async () => {
          duringWrite = null;
          const state = pick(store());
          await phones[1 - who]!.backUp(() => edit(1 - who));
          useAppStore.setState(state);
        };
      }
      if (event === 2 && seed % 4 > 1) earlyWrites();
      const isKilled = event === 3 && !isConcurrent;
      await phones[who]!.backUp(() => edit(who), isKilled).catch((error: Error) => {
        expect(error.message).toBe("No network");
      });
      duringWrite = afterWrite = null;
    }

    const here = new Set<string>();
    for (const who of [0, 1, 0, 1]) for (const id of await phones[who]!.backUp()) here.add(id);
    const there = readBackup(document()).backup.pins;
    // A deleted pin may stay in the backup if another phone has changed it or an early release has it.
    const mayStay = ({ id }: Pin) => (deleted.has(id) && edits.has(id)) || id.startsWith("early");
    const expected = there.filter((pin) => here.has(pin.id) || !mayStay(pin));
    expect(expected.map(({ id }) => id).toSorted()).toEqual([...here].toSorted());
    if (early.length > 0) return;
    for (const pin of there.filter(({ id }) => !deleted.has(id))) {
      expect(pin).toMatchObject(edits.get(pin.id) ?? pinOf(pin.id));
    }
  },
);
