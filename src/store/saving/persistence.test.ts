/*
 * Runs the app's real store on fakes of the storage and the app state, and checks both what gets
 * stored and what a later start makes of it. `device` is the state that all windows of a test
 * share: the stored entries, the log of writes, the queued failures and the delay of operations.
 * `start` loads a fresh copy of the store's modules on that device, so two calls in one test act
 * as two processes in turn or as two windows side by side. The clock is faked, so delays and
 * retries run only when a test advances it. Tests therefore make a change, advance the time, and
 * then look at the log, at the live state or at another start.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import type * as AppState from "@/platform/appState/fake";
import type * as Storage from "@/platform/storage/fake";
import release110 from "@/store/saved/1.10.0.json";

const KEY = "pellmora-store";
/**
 * A record put straight into a snapshot keeps this id. After `addPin`, the tests go by the id that
 * it returns.
 */
const pin = (id: string) => ({
  id,
  name: id,
  latitude: 47,
  longitude: 8,
  category: "location-dot",
  photoUri: null,
  createdAt: 1,
  unseen: false,
});
const snapshot = (state: object) => JSON.stringify({ state });
/**
 * The time also shifts the longitude, so points with different times differ in place too:
 * `point(1)` lies at longitude 8.000001.
 */
const point = (t: number) => ({ latitude: 47, longitude: 8 + t / 1e6, t, accuracy: 5 });
const ids = (records: { id: string }[]) => records.map(({ id }) => id);

let device: typeof Storage;

/** Starts the app in a new process or window, on the same storage. */
async function start() {
  let isAlive = true;
  let isFrozen = false;
  const { read, write, onNews } = device.storage;
  // Never settles, so the code of a killed process stays suspended at its next storage call. A
  // rejection would instead set off its error handling and retries.
  const gone = new Promise<never>(() => {});
  const storage = {
    ...device.storage,
    // The flag is read when a call begins. A read or write that has already reached the device
    // still completes after `kill`.
    read: (ranges: Parameters<typeof read>[0]) => (isAlive ? read(ranges) : gone),
    write: (batch: Parameters<typeof write>[0]) => (isAlive ? write(batch) : gone),
    // News for a frozen window is dropped, not queued, so after `show` the window has to find out
    // by itself what it missed.
    onNews: (listener: Parameters<typeof onNews>[0]) =>
      onNews((news) => isAlive && !isFrozen && listener(news)),
  };
  // The order matters: the reset makes the imports below evaluate their modules anew, and
  // `doMock`, which isn't hoisted, affects only imports that come after it. Without the reset, a
  // second window would share the store of the first.
  vi.resetModules();
  vi.doMock("@/platform/storage", () => ({ ...device, storage }));
  // Imported after the reset, like the store, so that `setAppState` acts on this window's own copy
  // of the module and leaves the other windows alone.
  const system = (await import("@/platform/appState")) as unknown as typeof AppState;
  const app = await import("@/store/appStore");
  return {
    ...app,
    // A function, because each call must read the current state; a state object taken earlier
    // doesn't show later changes.
    state: () => app.useAppStore.getState(),
    hide: () => system.setAppState("background"),
    /** Browsers suspend hidden pages, which then miss the messages of other windows. */
    freeze(): void {
      // The window first goes to the background as usual and only then stops hearing news. Its
      // timers and storage calls go on working.
      system.setAppState("background");
      isFrozen = true;
    },
    show(): void {
      // News is let through again before the window becomes active, so that nothing sent in
      // response to the activation is missed.
      isFrozen = false;
      system.setAppState("active");
    },
    kill: () => void (isAlive = false),
  };
}

/**
 * Advancing by 0 ms is enough to finish loading only while the device has no delay and no queued
 * read failure. Tests that set either call `start` and advance the clock themselves.
 */
async function startLoaded() {
  const app = await start();
  await vi.advanceTimersByTimeAsync(0);
  return app;
}

/** The snapshot's texts in the order written, with their times. */
function texts() {
  // A batch may put several keys or none at all. Entries outside the main key, such as those of
  // trails and recorded points, are left out here.
  return device.writes.flatMap(({ at, put = [] }) =>
    put.filter(([key]) => key === KEY).map(([, text]) => ({ at, state: JSON.parse(text).state })),
  );
}
const lastText = () => texts().at(-1)!.state;
/**
 * Counts the characters of keys and values together, so splitting data into many small entries
 * isn't free.
 */
const bytes = (writes: typeof device.writes) =>
  writes.flatMap(({ put = [] }) => put.flat()).join("").length;

beforeEach(async () => {
  vi.resetModules();
  vi.useFakeTimers({ now: Date.UTC(2026, 0) });
  vi.spyOn(console, "warn").mockReturnValue();
  vi.spyOn(console, "error").mockReturnValue();
  vi.doUnmock("@/platform/storage");
  // Imported after the reset, so every test gets an empty device, without entries, failures or
  // delays left by the test before.
  device = await import("@/platform/storage/fake");
});

test("data saved by release 1.10 is loaded, and kept when it is saved again", async () => {
  device.stored.set(KEY, JSON.stringify(release110));
  const first = await startLoaded();
  expect(first.state()).toMatchObject(release110.state);
  await vi.advanceTimersByTimeAsync(1000);
  // Trails have entries of their own under the main key, so the main text no longer carries them.
  // No change was made here: loading the old form is itself enough to cause a save.
  expect(lastText()).not.toHaveProperty("trails");
  const second = await startLoaded();
  expect(second.state()).toMatchObject(release110.state);
});

test("trails and pins survive a return to an early release", async () => {
  const { state, kill } = await startLoaded();
  const id = state().addPin(pin("hut"));
  state().saveDrawnTrail(id, [point(0), point(1)]);
  await vi.advanceTimersByTimeAsync(5000);
  kill();
  const car = { pinId: "car", points: [point(0), point(1)], startedAt: 0, endedAt: 1 };
  // Acts as the early release, which rewrites the main text with all trails it knows inside it. It
  // knows nothing of the separate entry of the first trail, so that entry stays while the text
  // lists only `car`.
  device.stored.set(KEY, snapshot({ pins: [pin(id), pin("car")], trails: { car } }));
  const again = await startLoaded();
  // Any change will do: it makes the app write, so that the second start below reads the joined
  // result from storage and not the early release's text.
  again.state().setNightMode(true);
  await vi.advanceTimersByTimeAsync(0);
  for (const { pins, trails } of [again.state(), (await startLoaded()).state()]) {
    expect(ids(pins)).toEqual([id, "car"]);
    expect(Object.keys(trails).toSorted()).toEqual(["car", id]);
  }
});

describe("writing", () => {
  test("a change is written at once, and those that come during a write go together", async () => {
    const { state } = await startLoaded();
    // Set after loading, so that only the writes are slowed down.
    device.pace.delayMs = () => 100;
    const begin = Date.now();
    for (let at = 0; at < 250; at += 10) {
      state().setBackupLastSyncedAt(at);
      await vi.advanceTimersByTimeAsync(10);
    }
    await vi.advanceTimersByTimeAsync(1000);
    // The first write starts at 0 ms with the value 0 and ends at 100. The changes from 10 to 90
    // wait for it, and the next write takes only the latest, 90. In the same way 190 follows, and
    // the last write carries 240, the final value.
    expect(texts().map(({ at, state }) => [at - begin, state.backupLastSyncedAt])).toEqual([
      [100, 0],
      [200, 90],
      [300, 190],
      [400, 240],
    ]);
  });

  test("the system is asked to protect the storage only once a pin is saved", async () => {
    device.stored.set(KEY, snapshot({ pins: [pin("hut")] }));
    const { state } = await startLoaded();
    state().setNightMode(true);
    await vi.advanceTimersByTimeAsync(5000);
    // Neither a pin that was merely loaded nor the save of another setting leads to the request.
    expect(device.protections).toBe(0);
    state().addPin(pin("spring"));
    await vi.advanceTimersByTimeAsync(0);
    expect(device.protections).toBe(1);
  });

  test("a failed write is reported and repeated", async () => {
    const { state, flushPersistedState } = await startLoaded();
    // The errors are used up one by one, by one write each. After them the device works again, so
    // a repeated attempt can succeed without any further change.
    device.failures.write.push(new Error("quota"), new Error("quota"));
    state().addGroup("Huts", "red");
    await expect(flushPersistedState()).rejects.toThrow("quota");
    expect(state().storageFails).toBe(true);
    // A failed write isn't logged, so `writes` shows only what was really stored.
    expect(device.writes).toHaveLength(0);
    await vi.advanceTimersByTimeAsync(5000);
    expect(lastText().groups).toHaveLength(1);
    expect(state().storageFails).toBe(false);
  });

  test("a page whose storage is deleted saves everything again, and warns while it can't", async () => {
    device.stored.set(KEY, snapshot({ pins: [pin("hut")] }));
    const { state } = await startLoaded();
    device.deleteAll();
    // The page makes no change of its own here. It has to notice the deletion by itself and write
    // its pins again from memory.
    await vi.advanceTimersByTimeAsync(5000);
    expect(ids(JSON.parse(device.stored.get(KEY)!).state.pins)).toEqual(["hut"]);
    state().saveDrawnTrail("hut", [point(0), point(1)]);
    await vi.advanceTimersByTimeAsync(5000);
    expect(state().storageLost).toBe(false);
    // Makes the first attempt to save everything again fail, so that both warnings can be seen
    // before a later attempt clears them.
    device.failures.write.push(new Error("full"));
    device.deleteAll();
    await vi.advanceTimersByTimeAsync(100);
    expect([state().storageFails, state().storageLost]).toEqual([true, true]);
    await vi.advanceTimersByTimeAsync(10_000);
    expect([state().storageFails, state().storageLost]).toEqual([false, false]);
    // A new start proves that the trail's separate entry was restored as well, not just the main
    // text with the pins.
    const again = (await startLoaded()).state();
    expect([ids(again.pins), Object.keys(again.trails)]).toEqual([["hut"], ["hut"]]);
  });

  test("a replaced photo is deleted only after the new state is stored", async () => {
    const { state } = await startLoaded();
    // Imported after the start, so that this is the same copy of the module that the store uses;
    // an earlier import would give another set of files.
    const { existing } = await import("@/platform/files/fake");
    const photoUri = "file:///documents/pins/a.jpg";
    existing.add(photoUri);
    const id = state().addPin({ ...pin("a"), photoUri });
    await vi.advanceTimersByTimeAsync(0);
    device.failures.write.push(new Error("quota"), new Error("quota"));
    state().updatePin(id, { photoUri: null });
    await vi.advanceTimersByTimeAsync(500);
    // The stored state still names the photo while the writes fail. If the file were gone already,
    // a process that ended now would leave a pin that points to nothing.
    expect(existing.has(photoUri)).toBe(true);
    await vi.advanceTimersByTimeAsync(5000);
    expect(existing.has(photoUri)).toBe(false);
  });

  test("moving to the background writes at once, and only once", async () => {
    const { state, hide } = await startLoaded();
    state().setNightMode(true);
    hide();
    await vi.advanceTimersByTimeAsync(0);
    expect(lastText().nightMode).toBe(true);
    await vi.advanceTimersByTimeAsync(6000);
    // The write caused by going to the background must also settle the one due for the change, or
    // the same state would be stored twice.
    expect(texts()).toHaveLength(1);
  });

  test("a process that is killed has saved every change", async () => {
    const first = await startLoaded();
    const id = first.state().addPin(pin("a"));
    await vi.advanceTimersByTimeAsync(5);
    first.state().updatePin(id, { name: "Hut" });
    first.state().setNightMode(true);
    await vi.advanceTimersByTimeAsync(5);
    // Nothing announces the end: there is no move to the background and no flush. Both changes
    // must have been stored within the 5 ms before.
    first.kill();
    const { state } = await startLoaded();
    expect(state().pins).toMatchObject([{ id, name: "Hut" }]);
    expect(state().nightMode).toBe(true);
  });

  test.each([
    ["the process ends on the way before", 500, false],
    ["the process ends on the way after", 1000, false],
    ["the app is swiped away on the way before", 500, true],
  ])("a pin stays another day if %s it expires", async (_, endsMs, isSwiped) => {
    const { state, hide, kill } = await startLoaded();
    const id = state().addPin({ ...pin("car"), expiresAt: Date.now() + 1000 });
    state().setActiveNavigationPinId(id);
    // Swiping the app away first hides it and then ends the navigation. This end must not count as
    // an arrival, or the pin would lose its extra day.
    if (isSwiped) {
      hide();
      state().setActiveNavigationPinId(null);
    }
    await vi.advanceTimersByTimeAsync(endsMs);
    kill();
    const next = await startLoaded();
    // Brings the clock to exactly the expiry time in each case: 500 + 500 ms, or 1000 + 0 ms.
    await vi.advanceTimersByTimeAsync(1000 - endsMs);
    // The first sweep runs at the expiry time and spares the pin; the second, one day later,
    // removes it. With `toMatchObject` an empty array matches only an empty array.
    for (const expected of [[{ id }], []]) {
      next.state().sweepExpiredPins();
      expect(next.state().pins).toMatchObject(expected);
      await vi.advanceTimersByTimeAsync(86_400_000);
    }
  });

  test("a changed pin doesn't save the trails again", async () => {
    const { state } = await startLoaded();
    const trail = Array.from({ length: 5000 }, (_, at) => point(at));
    const id = state().addPin(pin("a"));
    state().saveDrawnTrail(id, trail);
    await vi.advanceTimersByTimeAsync(5000);
    // Uses a new start, so that the trail comes from storage. Loading it must not make it look
    // changed either.
    const again = await startLoaded();
    device.writes.length = 0;
    again.state().updatePin(id, { name: "Hut" });
    await vi.advanceTimersByTimeAsync(5000);
    // The 5000 points alone take more than 200,000 characters, so the limit can't be met if the
    // trail is written along with the pin.
    expect(bytes(device.writes)).toBeLessThan(10_000);
    expect(again.state().trails[id]?.points).toHaveLength(5000);
  });

  test("a recording writes each point once, and loses none", async () => {
    const first = await startLoaded();
    const id = first.state().addPin(pin("a"));
    first.state().startTrailRecording(id, false);
    await vi.advanceTimersByTimeAsync(5000);
    // Drops the writes made so far, so that the count covers only the recording itself.
    device.writes.length = 0;
    for (let second = 0; second < 600; second++) {
      const { recordingPoints, commitTrailBatch } = first.state();
      // The store is handed the whole list each time and has to work out what is new. Writing the
      // full list every second would store 1 + 2 + … + 600 = 180,300 points instead of 600.
      commitTrailBatch([...recordingPoints, point(second)], false);
      if (second % 10 === 0) first.state().setRecordingSteps(second);
      await vi.advanceTimersByTimeAsync(1000);
    }
    const recorded = first.state().recordingPoints;
    const plain = JSON.stringify(recorded).length;
    // The limit leaves room for the keys and revisions.
    expect(bytes(device.writes)).toBeLessThan(3 * plain);
    const { state } = await startLoaded();
    expect(state().recordingPoints).toEqual(recorded);
    // The steps were last set in round 590, the last multiple of ten below 600.
    expect(state().recordingSteps).toBe(590);
    // Replaces the last points.
    state().commitTrailBatch([...state().recordingPoints.slice(0, 100), point(0)], false);
    // The list has shrunk from 600 points to 101. Stored points beyond the new end must go too, or
    // the next start would read them back in.
    await vi.advanceTimersByTimeAsync(5000);
    const third = await startLoaded();
    expect(third.state().recordingPoints).toEqual(state().recordingPoints);
    third.state().stopTrailRecording();
    await vi.advanceTimersByTimeAsync(5000);
    // Once the recording has become a trail, its separate entries must be gone, or a later start
    // could take them for a recording still in progress.
    expect([...device.stored.keys()].filter((key) => key.includes("recordingPoints"))).toEqual([]);
    expect(third.state().trails[id]?.points.length).toBeGreaterThan(1);
  });
});

describe("loading", () => {
  test("a change made while loading never replaces the stored data", async () => {
    device.stored.set(KEY, snapshot({ pins: [pin("hut")], showSunMoon: true }));
    // A single failure only delays the loading until a repeated read, which leaves time to make a
    // change before the stored data arrives.
    device.failures.read.push(new Error("busy"));
    const { state, isHydrated } = await start();
    state().setNightMode(true);
    expect(isHydrated()).toBe(false);
    await vi.advanceTimersByTimeAsync(10_000);
    const { pins, showHeadingSunMoon, unitSystem, nightMode } = state();
    // The change to `nightMode` made before loading ended gives way to the loaded state, where the
    // missing field has its default, false. `showSunMoon` is the field's earlier name, and its
    // value is carried over.
    expect([pins.length, showHeadingSunMoon, unitSystem, nightMode]).toEqual([
      1,
      true,
      "auto",
      false,
    ]);
  });

  test("a text that can't be parsed is kept under a second key before anything is written", async () => {
    device.stored.set(KEY, '{"state":{"pins":[');
    const { state, isHydrated } = await startLoaded();
    expect(isHydrated()).toBe(true);
    state().addPin(pin("new"));
    await vi.advanceTimersByTimeAsync(1000);
    // The copy must be the very first entry written. If the new state went first, a process ending
    // in between would lose the old text for good.
    expect(device.writes[0]?.put?.[0]?.[0]).toBe(`${KEY}.damaged`);
    expect(device.stored.get(`${KEY}.damaged`)).toBe('{"state":{"pins":[');
    expect(lastText().pins).toHaveLength(1);
  });

  test("an invalid value gets its default; only a record without a position is dropped", async () => {
    const broken = { ...pin("lost"), latitude: null };
    const odd = { ...pin("odd"), name: 7, photoUri: {}, expiresAt: null };
    const state = {
      pins: [pin("hut"), broken, odd],
      trashedPins: [{ ...pin("older"), deletedAt: null }],
      groups: "none",
      pinSortMode: "color",
      languageOverride: 4,
      trailNav: { hut: { lastIndex: 2, destination: "middle" } },
      geocacheSearch: { radiusKm: 50, types: "all" },
    };
    // The text is valid JSON, so it is repaired value by value: a wrong name becomes an empty one,
    // and a partly wrong `geocacheSearch` keeps its radius of 50 while `types` and `difficultyMax`
    // get defaults.
    device.stored.set(KEY, snapshot(state));
    const app = await startLoaded();
    expect(app.state()).toMatchObject({
      pins: [pin("hut"), { id: "odd", name: "", photoUri: null }],
      groups: [],
      pinSortMode: "recent",
      languageOverride: null,
      trailNav: {},
      geocacheSearch: { radiusKm: 50, types: [], difficultyMax: 3 },
    });
    // The original text is kept here as well, since the repair discards values.
    expect(device.stored.has(`${KEY}.damaged`)).toBe(true);
    // Years later, a null time taken as 0 would count as long past, and the sweeps would delete
    // these records. Both pins and the trashed one must remain.
    vi.setSystemTime(Date.UTC(2030, 0));
    app.state().sweepExpiredPins();
    app.state().sweepTrash();
    expect([app.state().pins.length, app.state().trashedPins.length]).toEqual([2, 1]);
  });

  test("a damaged entry doesn't affect the others", async () => {
    device.stored.set(KEY, snapshot({ pins: [pin("hut"), { ...pin("old"), createdAt: 1e300 }] }));
    // Three kinds of damage: a key that doesn't end in a number, a list with one bad point, and a
    // trail whose points aren't a list. Only `point(1)` can be recovered from them.
    for (const [name, found] of [
      ["recordingPoints/x", [point(0)]],
      ["recordingPoints/000000000000", [null, point(1)]],
      ["trails/hut", { points: 3 }],
    ] as const) {
      device.stored.set(`${KEY}/${name}`, JSON.stringify(found));
    }
    const { state, isHydrated } = await startLoaded();
    expect(isHydrated()).toBe(true);
    expect(state().pins).toMatchObject([{ id: "hut" }, { id: "old", createdAt: 0 }]);
    expect(state().recordingPoints).toEqual([point(1)]);
  });

  describe("the points of a stored trail, parsed when first used", () => {
    const HUT = `${KEY}/trails/hut`;

    /** Stores a trail with this text as its first latitude. */
    async function storeTrail(latitude: string) {
      const first = await startLoaded();
      first.state().saveDrawnTrail("hut", [point(0), point(1)]);
      await vi.advanceTimersByTimeAsync(0);
      first.kill();
      // `replace` with a string changes only the first match, hence the first point. An empty
      // `latitude` leaves no value after the colon, which makes the whole text invalid JSON.
      const text = device.stored.get(HUT)!.replace('"latitude":47', `"latitude":${latitude}`);
      device.stored.set(HUT, text);
      device.writes.length = 0;
      return text;
    }

    test("are written back as they were if all is written again", async () => {
      // A number that JSON would write without its zero.
      const text = await storeTrail("47.0");
      // This unreadable entry makes the next start write everything again, the intact trail
      // included.
      device.stored.set(`${KEY}/trails/car`, "damaged");
      const { state } = await startLoaded();
      // Parsing and serializing would turn 47.0 into 47. Finding the exact text shows that the
      // stored string itself was passed on.
      expect(device.writes.flatMap(({ put }) => put)).toContainEqual([HUT, text]);
      expect(state().trails["hut"]?.points).toMatchObject([{ latitude: 47 }, { latitude: 47 }]);
    });

    test("are set aside if they are unreadable, and never replaced by none", async () => {
      const text = await storeTrail("");
      const { state } = await startLoaded();
      state().setNightMode(true);
      await vi.advanceTimersByTimeAsync(0);
      // Until the points are used, the damage goes unnoticed, and saving another setting leaves
      // the entry alone.
      expect(device.stored.get(HUT)).toBe(text);
      // Reading `points` parses the text for the first time, in the midst of a change to that same
      // trail. This is the moment when a save could replace the unreadable text with an empty
      // list; the trail leaves the state instead, and its text moves to the second key.
      state().setTrailSteps("hut", state().trails["hut"]!.points, 100, true);
      await vi.advanceTimersByTimeAsync(0);
      expect(state().trails).toEqual({});
      expect(device.stored.get(`${KEY}.damaged/trails/hut`)).toBe(text);
      const written = device.writes.flatMap(({ put = [] }) => put.map(([key]) => key));
      expect(written).not.toContain(HUT);
    });
  });

  test("a revision without a number doesn't stop the saving", async () => {
    device.pace.delayMs = () => 1;
    // Next to a regular revision stands one whose name yields NaN as a number. A next revision
    // computed from that would be NaN too.
    for (const revision of ["000000000003", "x"]) {
      device.stored.set(`${KEY}/revisions/${revision}`, "");
    }
    const { state } = await start();
    await vi.advanceTimersByTimeAsync(100);
    for (const name of ["hut", "car"]) {
      state().addPin(pin(name));
      await vi.advanceTimersByTimeAsync(100);
    }
    expect(lastText().pins).toHaveLength(2);
  });

  test("if reading fails, the app opens without the stored state and merges it later", async () => {
    const saved = { pins: [pin("hut")], nightMode: false, backupAccount: "ann" };
    device.stored.set(KEY, snapshot(saved));
    // Four failures in a row outlast the attempts made before the app opens, unlike the single one
    // in the test of a change made while loading.
    device.failures.read.push(...Array.from({ length: 4 }, () => new Error("busy")));
    const { state, isHydrated } = await start();
    await vi.advanceTimersByTimeAsync(1000);
    expect([isHydrated(), state().storageFails]).toEqual([true, true]);
    const added = state().addPin(pin("new"));
    state().setNightMode(true);
    await vi.advanceTimersByTimeAsync(1500);
    // As long as the stored state hasn't been read, nothing may be written, since it would replace
    // pins that the app doesn't know of yet.
    expect(device.writes).toHaveLength(0);
    await vi.advanceTimersByTimeAsync(10_000);
    // The stored state is merged with the changes made since the app opened: the new pin is added
    // in front of `hut`, and `nightMode` keeps the value set here over the stored false.
    expect(ids(lastText().pins)).toEqual([added, "hut"]);
    expect([lastText().nightMode, state().storageFails]).toEqual([true, false]);
    // The next backup writes all pins, including the new one.
    expect(state().backupAccount).toBeNull();
  });

  test("a storage that never responds doesn't block the start", async () => {
    device.pace.delayMs = () => Infinity;
    const { state, isHydrated, flushPersistedState } = await start();
    await vi.advanceTimersByTimeAsync(10_000);
    expect([isHydrated(), state().storageFails]).toEqual([true, true]);
    // Must settle even though the device never answers, or whoever waits for the flush would hang,
    // as this test would.
    await flushPersistedState();
  });

  test("values of early releases are converted or kept", async () => {
    device.stored.set(
      KEY,
      snapshot({
        unitSystem: "nautical",
        elevationUnitSystem: "nautical",
        compassPinRange: "short",
        badges: { a: { unlockedAt: 1 } },
        trophies: { a: { unlockedAt: 2 }, b: { unlockedAt: 3 } },
        weatherSlot2: "radar",
        weatherSlot3: "wind",
      }),
    );
    const { state } = await startLoaded();
    // For the trophy `a`, present in both old fields, the time from `trophies` wins over the one
    // from `badges`. The slots `radar` and `wind` become `wind` and `barometer`, so no slot shows
    // `radar` and `wind` appears once.
    expect(state()).toMatchObject({
      elevationUnitSystem: "nautical",
      compassPinRangeM: 9260,
      trophies: { a: { unlockedAt: 2 }, b: { unlockedAt: 3 } },
      weatherSlot2: "wind",
      weatherSlot3: "barometer",
    });
    expect(Object.keys(state())).not.toContain("badges");
  });

  test("guesses of deleted places are dropped; the others earn their trophies", async () => {
    const guess = (pinId: string) => ({
      pinId,
      timestamp: 1,
      guessBearing: 0,
      actualBearing: 60,
      distanceMeters: 1000,
      errorDegrees: 60,
      score: 39,
    });
    device.stored.set(
      KEY,
      snapshot({
        pins: [pin("kept")],
        trashedPins: [{ ...pin("trashed"), deletedAt: Date.now() }],
        guesses: ["kept", "trashed", "purged", "lm-big-ben", "lm-atlantis", "cc-??"].map(guess),
        trophies: { firstPin: { unlockedAt: 7 } },
      }),
    );
    const { guesses, trophies, trophyToasts } = (await startLoaded()).state();
    // A pin in the trash still counts as a place, while `purged` is in neither list and
    // `lm-atlantis` is dropped although it has the same prefix as `lm-big-ben`.
    expect(guesses.map(({ pinId }) => pinId)).toEqual(["kept", "trashed", "lm-big-ben", "cc-??"]);
    expect(Object.keys(trophies)).toEqual(["firstPin", "firstLandmark", "firstCountry"]);
    // Trophies earned by the remaining guesses are added on loading, without a toast, and leave
    // the time of one already held as it was.
    expect(trophies["firstPin"]).toEqual({ unlockedAt: 7 });
    expect(trophies["firstLandmark"]).toEqual(trophies["firstCountry"]);
    expect(trophyToasts).toEqual([]);
  });
});

describe("several windows", () => {
  test("after the storage is deleted, every window's pins are saved again", async () => {
    const here = await startLoaded();
    const hut = here.state().addPin(pin("hut"));
    here.state().saveDrawnTrail(hut, [point(0), point(1)]);
    await vi.advanceTimersByTimeAsync(5000);
    const there = await startLoaded();
    // Empties the entries directly. The window opened next therefore starts with no pins, and its
    // lack of `hut` must not be taken for a deletion when the windows merge.
    device.stored.clear();
    const later = await startLoaded();
    const windows = [here, there, later];
    const others: string[] = [];
    for (const { state } of windows) {
      others.push(state().addPin(pin("new")));
      await vi.advanceTimersByTimeAsync(300);
    }
    await vi.advanceTimersByTimeAsync(10_000);
    for (const { state } of [...windows, await startLoaded()]) {
      expect(ids(state().pins).toSorted()).toEqual([hut, ...others].toSorted());
      expect(Object.keys(state().trails)).toEqual([hut]);
    }
  });

  test("two windows that save a deleted state again keep the latest edit", async () => {
    const here = await startLoaded();
    const hut = here.state().addPin(pin("hut"));
    await vi.advanceTimersByTimeAsync(0);
    const there = await startLoaded();
    device.pace.delayMs = () => 10;
    device.deleteAll();
    // Halfway through a write of 10 ms, so that the deletion of the pin falls while both windows
    // are saving the old state again.
    await vi.advanceTimersByTimeAsync(5);
    here.state().deletePin(hut);
    await vi.advanceTimersByTimeAsync(1000);
    const later = await start();
    await vi.advanceTimersByTimeAsync(1000);
    for (const { state } of [here, there, later]) {
      // The window `there` still had the pin as a live one when it saved. The pin must end up in
      // the trash everywhere, and in one list only.
      expect([ids(state().pins), ids(state().trashedPins)]).toEqual([[], [hut]]);
    }
  });

  test("a change reaches the other window at once; unchanged records stay the same objects", async () => {
    const here = await startLoaded();
    const [kept, gone] = [here.state().addPin(pin("a")), here.state().addPin(pin("b"))];
    await vi.advanceTimersByTimeAsync(0);
    const there = await startLoaded();
    const before = here.state().pins.find(({ id }) => id === kept);
    there.state().deletePin(gone);
    there.state().setNightMode(true);
    await vi.advanceTimersByTimeAsync(0);
    expect(here.state().pins).toEqual([before]);
    // The list itself is new, but `mergeRecords` puts this window's own object back for a record
    // that is equal, so comparisons by identity see no change.
    expect(here.state().pins[0]).toBe(before);
    expect(here.state().nightMode).toBe(true);
  });

  test("the sweep spares a pin on the way there, also once the other window shows another way", async () => {
    const [here, there] = [await startLoaded(), await startLoaded()];
    const id = here.state().addPin({ ...pin("car"), expiresAt: Date.now() + 1000 });
    here.state().setActiveNavigationPinId(id);
    await vi.advanceTimersByTimeAsync(1000);
    // The most recent navigation in any window now leads elsewhere, yet the pin with the expiry is
    // still being approached in this one.
    there.state().setActiveNavigationPinId("hut");
    await vi.advanceTimersByTimeAsync(0);
    here.state().sweepExpiredPins();
    expect(ids(here.state().pins)).toEqual([id]);
  });

  test("a window that was suspended deletes no pin that another one has made permanent", async () => {
    const here = await startLoaded();
    const id = here.state().addPin({ ...pin("car"), expiresAt: Date.now() + 1000 });
    await vi.advanceTimersByTimeAsync(0);
    const there = await startLoaded();
    there.freeze();
    here.state().updatePin(id, { expiresAt: undefined });
    await vi.advanceTimersByTimeAsync(2000);
    // The pin has expired in this window's outdated copy. The window must catch up with the
    // storage before it sweeps, or it would delete the pin for both.
    there.show();
    await vi.advanceTimersByTimeAsync(0);
    for (const { state } of [here, there]) expect(ids(state().pins)).toEqual([id]);
  });

  test("a suspended window whose timers still run overwrites nothing", async () => {
    const here = await startLoaded();
    const added = [here.state().addPin(pin("hut"))];
    await vi.advanceTimersByTimeAsync(0);
    const there = await startLoaded();
    there.freeze();
    // The storage keeps the last 100 revision numbers, so the suspended window's own is removed.
    for (let at = 0; at < 150; at++) {
      // New pins come first in the list, so `unshift` keeps the expected ids in the same order.
      added.unshift(here.state().addPin(pin("new")));
      await vi.advanceTimersByTimeAsync(0);
    }
    // Written from a state that lacks 150 pins. The save has to notice that the storage has moved
    // on and merge, since storing its own list would drop them all.
    there.state().setNightMode(true);
    await vi.advanceTimersByTimeAsync(0);
    there.show();
    await vi.advanceTimersByTimeAsync(0);
    for (const { state } of [here, there, await startLoaded()]) {
      expect(ids(state().pins)).toEqual(added);
      expect(state().nightMode).toBe(true);
    }
  });

  test("a window that can't write yet keeps the other window's edits", async () => {
    const here = await startLoaded();
    const [hut, car] = [here.state().addPin(pin("hut")), here.state().addPin(pin("car"))];
    await vi.advanceTimersByTimeAsync(0);
    const there = await startLoaded();
    // Hits the save of `tent`, so this window holds an unsaved change while news of the other
    // window's two edits arrives.
    device.failures.write.push(new Error("quota"));
    here.state().addPin(pin("tent"));
    await vi.advanceTimersByTimeAsync(0);
    for (const id of [hut, car]) {
      there.state().updatePin(id, { name: "edited" });
      await vi.advanceTimersByTimeAsync(0);
    }
    await vi.advanceTimersByTimeAsync(5000);
    for (const { state } of [here, there]) {
      // The older copies of `hut` and `car` must not pass for changes made here when the save is
      // repeated, or they would undo the edits.
      expect(state().pins.map(({ name }) => name)).toEqual(["tent", "edited", "edited"]);
    }
  });

  test("changes that aren't stored when a page reloads join those of another window", async () => {
    const kept = new Map<string, string>();
    vi.stubGlobal("sessionStorage", {
      getItem: (key: string) => kept.get(key) ?? null,
      setItem: (key: string, text: string) => kept.set(key, text),
    });
    // A bare `EventTarget` is enough for code that listens for or dispatches events on `window`.
    vi.stubGlobal("window", new EventTarget());
    vi.stubGlobal("location", { reload() {} });
    const there = await startLoaded();
    const hut = there.state().addPin(pin("hut"));
    await vi.advanceTimersByTimeAsync(0);
    const here = await startLoaded();
    // From here on this window's writes never finish, so its three changes exist only in its
    // memory.
    device.pace.delayMs = () => Infinity;
    here.state().updatePin(hut, { name: "edited" });
    const tent = here.state().addPin(pin("tent"));
    here.state().saveDrawnTrail(tent, [point(0), point(1)]);
    await vi.advanceTimersByTimeAsync(0);
    // Lets the other window store its own changes, so that the storage is ahead of what the
    // reloading window last saw.
    device.pace.delayMs = () => 0;
    there.state().addPin(pin("car"));
    there.state().setGeocacheSearch({ radiusKm: 3 });
    await vi.advanceTimersByTimeAsync(0);
    // Imported now, this is the module copy that belongs to `here`, the window started last.
    const { reloadPage } = await import("@/platform/reload/index.web");
    expect(reloadPage()).toBe(true);
    // Killed only after the reload was requested, because the window must first get the chance to
    // hand its changes over through `sessionStorage`.
    here.kill();

    const next = await startLoaded();
    await vi.advanceTimersByTimeAsync(0);
    for (const { state } of [next, there, await startLoaded()]) {
      expect(state().pins.map(({ name }) => name)).toEqual(["tent", "car", "edited"]);
      expect(state().trails[tent]!.points).toHaveLength(2);
      expect(state().geocacheSearch.radiusKm).toBe(3);
    }
    // Once stored, they don't come back.
    there.state().deletePin(tent);
    await vi.advanceTimersByTimeAsync(0);
    // The stubbed `sessionStorage` is still there for this start. Changes applied from it a second
    // time would bring `tent` back.
    expect((await startLoaded()).state().pins).toHaveLength(2);
    vi.unstubAllGlobals();
  });

  test("random changes in three windows that open and close are all kept", async () => {
    let seed = 7;
    const random = (below: number) => {
      // A fixed seed gives the same sequence on each run, so a failure can be repeated. The first
      // draw is 7 × 48,271 = 337,897, which makes `random(40)` return 17. The products stay far
      // below 2^53 and are therefore exact.
      seed = (seed * 48_271) % 2_147_483_647;
      return seed % below;
    };
    device.pace.delayMs = () => random(40);
    const expected = new Map<string, string>();
    const windows = [await start(), await start(), await start()];
    await vi.advanceTimersByTimeAsync(500);
    for (let round = 0; round < 300; round++) {
      const at = random(3);
      if (random(25) === 0) {
        // Longer than any storage operation takes.
        await vi.advanceTimersByTimeAsync(200);
        windows[at]!.kill();
        windows[at] = await start();
        await vi.advanceTimersByTimeAsync(500);
      }
      const { addPin, updatePin, pins } = windows[at]!.state();
      // The index may lie one past the end, which gives undefined and leads to a new pin. This
      // also covers an empty list, where `random(1)` is 0.
      const known = pins[random(pins.length + 1)];
      // Each pin belongs to one window at a time, so that it is clear which name holds.
      const name = `name ${round}`;
      if (known && round % 2 === 0) {
        // Gives the pin's previous name time to be stored and to reach this window, so that two
        // windows never rename the same pin at once.
        await vi.advanceTimersByTimeAsync(500);
        updatePin(known.id, { name });
        expected.set(known.id, name);
      } else {
        expected.set(addPin({ ...pin("x"), name }), name);
      }
      // Often shorter than a storage operation, which takes up to 39 ms, so changes in different
      // windows overlap with each other's writes.
      await vi.advanceTimersByTimeAsync(random(60));
    }
    await vi.advanceTimersByTimeAsync(10_000);
    for (const window of [...windows, await start()]) {
      await vi.advanceTimersByTimeAsync(500);
      const names = new Map(window.state().pins.map(({ id, name }) => [id, name]));
      // Compares ids and names together, so a lost pin, an extra one and an outdated name all
      // fail, in the open windows as well as in a new one.
      expect(names).toEqual(expected);
    }
  });
});
