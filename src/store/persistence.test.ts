/*
 * Runs the app's store against a fake device and a fake app state, with a clock that moves only
 * when a test moves it. Before each test the modules are dropped and the fakes imported anew, so
 * the store and the test share the same instances. A loading test first fills the device with a
 * text or with errors, then starts the store, lets time pass, and looks at the state or at the
 * list of writes. That order matters, because starting the store already begins to read.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import type * as AppState from "@/platform/appState/fake";
import type * as Storage from "@/platform/storage/fake";

const KEY = "pellmora-store";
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
/**
 * Holds only the fields a test names; the others must come from the defaults.
 */
const snapshot = (state: object) => JSON.stringify({ state });

let device: typeof Storage;
let system: typeof AppState;

/** Starts the app's process anew over what the device holds. */
async function start() {
  return import("./appStore");
}

const lastWritten = () => JSON.parse(device.writes.at(-1)!.value).state;

beforeEach(async () => {
  // The loaded flag lives in a module and never goes back to false, so without this a later test
  // would begin with a store that counts as loaded. The fakes have to be imported after it, or the
  // store would get other instances than the test.
  vi.resetModules();
  vi.useFakeTimers({ now: 0 });
  vi.spyOn(console, "warn").mockReturnValue();
  vi.spyOn(console, "error").mockReturnValue();
  device = (await import("@/platform/storage")) as unknown as typeof Storage;
  system = (await import("@/platform/appState")) as unknown as typeof AppState;
  device.resetStorage();
});

describe("writing", () => {
  test("a stream of changes is written every five seconds, a burst one second after its end", async () => {
    const { useAppStore } = await start();
    // Lets loading finish, which takes promises but no time, so that the times below count from a
    // loaded store.
    await vi.advanceTimersByTimeAsync(0);
    const begin = Date.now();
    for (let at = 0; at <= 19_800; at += 300) {
      useAppStore.getState().setBackupLastSyncedAt(at);
      await vi.advanceTimersByTimeAsync(300);
    }
    await vi.advanceTimersByTimeAsync(10_000);
    // The five seconds count from the first change that waits: the one at 5100 is written at
    // 10_100 and carries the value of 9900. The last write comes at 20_300, five seconds after the
    // change at 15_300, because one second after the final change would be later, at 20_800.
    expect(
      device.writes.map(({ at, value }) => [
        at - begin,
        JSON.parse(value).state.backupLastSyncedAt,
      ]),
    ).toEqual([
      [5000, 4800],
      [10_100, 9900],
      [15_200, 15_000],
      [20_300, 19_800],
    ]);
  });

  test("a failed write keeps its data and tries again, unless newer data waits", async () => {
    const { useAppStore, flushPersistedState } = await start();
    await vi.advanceTimersByTimeAsync(0);
    device.failures.write.push(new Error("quota"));
    useAppStore.getState().addGroup("Huts", "red");
    await expect(flushPersistedState()).rejects.toThrow("quota");
    expect(device.writes).toHaveLength(0);
    // The failed flush rejects for its caller and also sets a retry for 5000 ms later. No further
    // change is made here, so the write can only come from that retry.
    await vi.advanceTimersByTimeAsync(5000);
    expect(lastWritten().groups).toHaveLength(1);
  });

  test("moving to the background writes at once, and only once", async () => {
    const { useAppStore } = await start();
    await vi.advanceTimersByTimeAsync(0);
    useAppStore.getState().setNightMode(true);
    system.setAppState("background");
    await vi.advanceTimersByTimeAsync(0);
    expect(lastWritten().nightMode).toBe(true);
    // Long enough for a timer left running to show up as a second write.
    await vi.advanceTimersByTimeAsync(6000);
    expect(device.writes).toHaveLength(1);
  });
});

describe("loading", () => {
  test("a change made while loading never replaces the stored data", async () => {
    device.stored.set(KEY, snapshot({ pins: [pin("hut")], showSunMoon: true }));
    device.failures.read.push(new Error("busy"));
    const { useAppStore, isHydrated } = await start();
    useAppStore.getState().setNightMode(true);
    expect(isHydrated()).toBe(false);
    await vi.advanceTimersByTimeAsync(10_000);
    const { pins, showHeadingSunMoon, unitSystem } = useAppStore.getState();
    // The stored name showSunMoon comes back as showHeadingSunMoon, and unitSystem, which the text
    // lacks, has its default.
    expect([pins.length, showHeadingSunMoon, unitSystem]).toEqual([1, true, "auto"]);
    expect(device.writes).toHaveLength(0);
  });

  test("a text that can't be parsed is kept under a second key before anything is written", async () => {
    device.stored.set(KEY, '{"state":{"pins":[');
    const { useAppStore, isHydrated } = await start();
    await vi.advanceTimersByTimeAsync(0);
    expect(isHydrated()).toBe(true);
    useAppStore.getState().addPin(pin("new"));
    await vi.advanceTimersByTimeAsync(1000);
    expect(device.writes.map(({ key }) => key)).toEqual([`${KEY}.damaged`, KEY]);
    expect(device.stored.get(`${KEY}.damaged`)).toBe('{"state":{"pins":[');
  });

  test("a trashed pin without a time stays in the trash", async () => {
    const trashedPins = [pin("old"), { ...pin("older"), deletedAt: null }];
    device.stored.set(KEY, snapshot({ trashedPins }));
    // With the clock in 2030, a missing time taken as 0 would make these pins sixty years old, and
    // the sweep after loading would delete them.
    vi.setSystemTime(Date.UTC(2030, 0));
    const { useAppStore } = await start();
    await vi.advanceTimersByTimeAsync(10_000);
    expect(useAppStore.getState().trashedPins).toEqual(trashedPins);
  });

  test("a broken record is left out, the good ones stay, and the text is kept aside", async () => {
    const broken = { ...pin("lost"), latitude: null };
    // One text with two kinds of damage: a single bad record costs only itself, while a field that
    // is no list falls back to its default.
    device.stored.set(KEY, snapshot({ pins: [pin("hut"), broken], groups: "none" }));
    const { useAppStore } = await start();
    await vi.advanceTimersByTimeAsync(0);
    expect(useAppStore.getState().pins.map(({ id }) => id)).toEqual(["hut"]);
    expect(useAppStore.getState().groups).toEqual([]);
    expect(device.stored.has(`${KEY}.damaged`)).toBe(true);
  });

  test("a text that can't be read is never overwritten: the app opens, and joins it later", async () => {
    device.stored.set(KEY, snapshot({ pins: [pin("hut")], nightMode: false }));
    // The first three tries fail at 0, 200 and 1000 ms, and then the app opens without the stored
    // state. The fourth fails at once, and the next follows 2000 ms later, at 3000. The check for
    // no writes at 2500 thus falls while the stored text is still unread.
    device.failures.read.push(...Array.from({ length: 4 }, () => new Error("busy")));
    const { useAppStore, isHydrated } = await start();
    await vi.advanceTimersByTimeAsync(1000);
    expect(isHydrated()).toBe(true);
    const added = useAppStore.getState().addPin(pin("new"));
    useAppStore.getState().setNightMode(true);
    await vi.advanceTimersByTimeAsync(1500);
    expect(device.writes).toHaveLength(0);
    await vi.advanceTimersByTimeAsync(10_000);
    expect(lastWritten().pins.map(({ id }: { id: string }) => id)).toEqual([added, "hut"]);
    expect(lastWritten().nightMode).toBe(true);
  });

  test("early releases' range word and badges come forward", async () => {
    device.stored.set(
      KEY,
      snapshot({
        unitSystem: "nautical",
        compassPinRange: "short",
        badges: { a: { unlockedAt: 1 } },
        trophies: { a: { unlockedAt: 2 }, b: { unlockedAt: 3 } },
        weatherSlot2: "radar",
        weatherSlot3: "wind",
      }),
    );
    const { useAppStore } = await start();
    await vi.advanceTimersByTimeAsync(0);
    // Where both old badges and trophies know an id, the trophy's time stays: 2, not 1. Slot 2
    // becomes wind although slot 3 held it, and slot 3 moves on to barometer, so the two stay
    // different.
    expect(useAppStore.getState()).toMatchObject({
      compassPinRangeM: 9260,
      trophies: { a: { unlockedAt: 2 }, b: { unlockedAt: 3 } },
      weatherSlot2: "wind",
      weatherSlot3: "barometer",
    });
  });

  test("what a page had no time to write is there at the next start", async () => {
    const first = await start();
    await vi.advanceTimersByTimeAsync(0);
    first.useAppStore.getState().addPin(pin("new"));
    device.failures.write.push(new Error("the page is gone"));
    system.setAppState("background");
    const words = device.lastWords.read()!;

    // A second process begins here, with a new fake device, so the stored text and the words left
    // behind are handed over by hand. The stored text has only "hut"; the other pin can come from
    // nowhere but the words.
    vi.resetModules();
    device = (await import("@/platform/storage")) as unknown as typeof Storage;
    device.stored.set(KEY, snapshot({ pins: [pin("hut")] }));
    device.lastWords.leave(words);
    const { useAppStore } = await start();
    await vi.advanceTimersByTimeAsync(2000);
    expect(useAppStore.getState().pins).toHaveLength(2);
    expect(lastWritten().pins.at(-1).id).toBe("hut");
    // Words that stayed after being stored would be done again at a later start and undo what
    // changed since.
    expect(device.lastWords.read()).toBeNull();
  });
});

describe("another window", () => {
  const ids = (records: { id: string }[]) => records.map(({ id }) => id);

  test("neither window's pins are lost when both write at the same moment", async () => {
    const { useAppStore, flushPersistedState } = await start();
    await vi.advanceTimersByTimeAsync(0);
    const ours = useAppStore.getState().addPin(pin("ours"));
    // This window isn't told of the other's write, so the flush itself has to find it and join
    // both lists.
    device.changeElsewhere(KEY, snapshot({ pins: [pin("theirs")] }), { heard: false });
    await flushPersistedState();
    expect(ids(lastWritten().pins)).toEqual([ours, "theirs"]);
  });

  test("its deletions hold here, also while something waits to be written", async () => {
    device.stored.set(KEY, snapshot({ pins: [pin("a"), pin("b"), pin("c")] }));
    const { useAppStore } = await start();
    await vi.advanceTimersByTimeAsync(0);
    useAppStore.getState().deletePin("a");
    // The other window removed "b" but still lists "a", whose deletion here isn't written yet.
    // Both deletions must hold, which leaves "c".
    device.changeElsewhere(KEY, snapshot({ pins: [pin("a"), pin("c")] }));
    await vi.advanceTimersByTimeAsync(2000);
    expect(ids(lastWritten().pins)).toEqual(["c"]);
    expect(ids(lastWritten().trashedPins)).toEqual(["a"]);
    const written = device.writes.length;
    device.changeElsewhere(KEY, snapshot({ pins: [], trashedPins: [] }));
    await vi.advanceTimersByTimeAsync(9000);
    expect(useAppStore.getState().pins).toEqual([]);
    // A change taken over from another window is no change of this one; writing it back would make
    // the windows answer each other.
    expect(device.writes).toHaveLength(written);
  });
});

test("the snapshot is the text that JSON.stringify gives, also after a change", async () => {
  const { snapshotText } = await import("./snapshotText");
  const { defaultFields, SAVED_FIELDS } = await import("./fields");
  const state = defaultFields();
  // The quote and the line break need escaping, while JSON.stringify leaves U+2028 and é as they
  // are.
  state.pins = [{ ...pin("a"), notes: '"\n\u2028é' }, pin("b")];
  const plain = () =>
    JSON.stringify({ state: Object.fromEntries(SAVED_FIELDS.map((name) => [name, state[name]])) });
  expect(snapshotText(state)).toBe(plain());
  // The first pin is a new object and the second the same as before, so a changed and an unchanged
  // record meet in one text. JSON.stringify keeps the null and drops the undefined field.
  state.pins = [{ ...pin("a"), groupId: null, accuracy: undefined }, state.pins[1]!];
  expect(snapshotText(state)).toBe(plain());
});
