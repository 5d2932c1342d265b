/*
 * Exercises the actions of the app store against a fake file system and a fixed clock. Each test
 * starts from the store's initial state, calls actions through `store()`, and reads the state
 * afresh, because a state object fetched earlier doesn't show later changes. File work goes on
 * after an action has returned, so the tests advance the fake timers before they look at
 * `existing`. Moving the clock alone removes nothing: pins expire or leave the trash when a sweep
 * is called.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { existing, files } from "@/platform/files/fake";
import type { AppStoreState } from "./appStore";
import { TRASH_RETENTION_MS, useAppStore } from "./appStore";
import { persistPickedPhoto, validatePinPhotos } from "./photos";
import type { NewPin, Pin } from "./types";

const NOW = Date.UTC(2026, 5, 1, 12);
const PHOTO = "file:///documents/pins/a.jpg";
const DAY_MS = 86_400_000;

/**
 * Has a latitude and a longitude, so the tests also use it as a point of a drawn trail.
 */
const draft: NewPin = {
  name: "Hut",
  latitude: 47,
  longitude: 8,
  category: "tent",
  photoUri: null,
};
const store = () => useAppStore.getState();
const point = (latitude: number, t: number) => ({ latitude, longitude: 8, t, accuracy: 5 });

/** Runs an action; returns whether the store has notified its subscribers. */
function changes(action: (state: AppStoreState) => void): boolean {
  // Counts notifications instead of comparing states, so an action that stores an equal copy still
  // counts as a change.
  const listener = vi.fn();
  const stop = useAppStore.subscribe(listener);
  action(store());
  stop();
  return listener.mock.calls.length > 0;
}

beforeEach(() => {
  // Freezes the time at `NOW`, which makes `createdAt` and the expiry limits exact.
  vi.useFakeTimers({ now: NOW });
  useAppStore.setState(useAppStore.getInitialState());
  existing.clear();
});

describe("pins", () => {
  test("a new pin is first, unseen, and waits for its altitude", () => {
    store().addPin(draft);
    const id = store().addPin({ ...draft, altitudePending: true });
    expect(store().pins[0]).toMatchObject({ id, createdAt: NOW, unseen: true });
    // The first pin was added without `altitudePending` and isn't in the queue.
    expect(store().pendingAltitudePinIds).toEqual([id]);
    store().applyPinAltitude(id, { altitudeMsl: 500, altitudeSource: "api" });
    expect(store().pins[0]).toMatchObject({ altitudeMsl: 500, altitudePending: false });
  });

  test("a patch clears fields that are undefined, and deletes a replaced photo's file", async () => {
    existing.add(PHOTO);
    const id = store().addPin({ ...draft, photoUri: PHOTO, expiresAt: NOW + 1 });
    const other = store().addPin(draft);
    const untouched = store().pins.find((pin) => pin.id === other);
    // An undefined value removes the key itself, while null is stored as a value. The option keeps
    // the file, although the pin no longer refers to it.
    store().updatePin(id, { expiresAt: undefined, photoUri: null }, { skipPhotoCleanup: true });
    expect(store().pins.find((pin) => pin.id === id)).not.toHaveProperty("expiresAt");
    // Compares by identity: a patch to one pin must not copy the others.
    expect(store().pins.find((pin) => pin.id === other)).toBe(untouched);
    // Lets pending promises run. Without this, the next check would pass even if a deletion were
    // still on its way.
    await vi.advanceTimersByTimeAsync(0);
    expect(existing.has(PHOTO)).toBe(true);
    store().updatePin(id, { photoUri: PHOTO });
    store().updatePin(id, { photoUri: null });
    await vi.advanceTimersByTimeAsync(0);
    expect(existing.has(PHOTO)).toBe(false);
  });

  test("copying a photo has a timeout", async () => {
    // The copy never settles, so the rejection can come only from the timeout.
    vi.spyOn(files, "copy").mockReturnValueOnce(new Promise(() => {}));
    // The expectation is attached before the clock moves, so that the rejection already has a
    // handler when it occurs.
    const failure = expect(persistPickedPhoto("blob:photo")).rejects.toThrow();
    await vi.advanceTimersByTimeAsync(20_000);
    await failure;
  });

  test("a photo is reported missing only if the check succeeds", async () => {
    const { trouble } = await import("@/platform/files/fake");
    // `existing` is empty here, so the photo is missing in both rounds; the first differs only by
    // the error.
    const pins = [{ ...draft, id: "a", photoUri: PHOTO } as Pin];
    const missing = vi.fn();
    trouble.error = new Error("busy");
    await validatePinPhotos(pins, missing);
    expect(missing).not.toHaveBeenCalled();
    trouble.error = null;
    await validatePinPhotos(pins, missing);
    expect(missing).toHaveBeenCalledWith("a");
  });
});

test("invalid positions are rejected by every action", () => {
  const id = store().addPin(draft);
  expect(() => store().addPin({ ...draft, longitude: 180.001 })).toThrow(RangeError);
  // The bad longitude is dropped, but the name in the same patch is still applied.
  store().updatePin(id, { longitude: Number.NaN, name: "Renamed" });
  // Goes past the actions and writes to the store directly; the pin with latitude -99 doesn't stay
  // there either.
  useAppStore.setState({
    pins: [...store().pins, { ...store().pins[0]!, id: "x", latitude: -99 }],
  });
  expect(store().pins).toMatchObject([{ id, latitude: 47, longitude: 8, name: "Renamed" }]);
  // The middle point is out of range, which leaves two of three. The next call is left with one
  // point, too few for a trail.
  store().saveDrawnTrail(id, [draft, { latitude: 0, longitude: 200 }, draft]);
  expect(store().trails[id]?.points).toHaveLength(2);
  store().saveDrawnTrail("other", [draft, { latitude: 0, longitude: 200 }]);
  expect(store().trails).not.toHaveProperty("other");
});

describe("trash", () => {
  test("a restored pin no longer expires, and its altitude is looked up again", () => {
    const id = store().addPin({ ...draft, altitudePending: true, expiresAt: NOW + 1000 });
    store().deletePin(id);
    // Empties the queue first, so that the id found there later must come from the restore.
    store().dequeuePendingAltitudePin(id);
    // One second past the expiry; the sweep would remove the pin if the restore had kept
    // `expiresAt`.
    vi.setSystemTime(NOW + 2000);
    store().restorePin(id);
    store().sweepExpiredPins();
    expect(store().pins).toHaveLength(1);
    expect(store().pins[0]).not.toHaveProperty("deletedAt");
    expect(store().pendingAltitudePinIds).toEqual([id]);
  });

  test("a pin is purged with its trail and photo after thirty days in the trash, not earlier", async () => {
    const youngPhoto = "file:///documents/pins/b.jpg";
    existing.add(PHOTO).add(youngPhoto);
    const old = store().addPin({ ...draft, photoUri: PHOTO });
    const young = store().addPin({ ...draft, photoUri: youngPhoto });
    store().saveDrawnTrail(old, [draft, draft]);
    store().deletePin(old);
    vi.setSystemTime(NOW + 1);
    store().deletePin(young);
    // The old pin has now been in the trash for exactly the retention time and is purged. The
    // young one was deleted 1 ms later and is 1 ms short.
    vi.setSystemTime(NOW + TRASH_RETENTION_MS);
    store().sweepTrash();
    expect(store().trashedPins.map(({ id }) => id)).toEqual([young]);
    expect(store().trails).toEqual({});
    await vi.advanceTimersByTimeAsync(0);
    expect([...existing]).toEqual([youngPhoto]);
  });

  test("actions that find nothing to do make no change", () => {
    const id = store().addPin(draft);
    // The first call does the work, so the same call in the list below has nothing left to do.
    store().markPinSeen(id);
    expect(
      [
        (s: AppStoreState) => s.markPinSeen(id),
        (s: AppStoreState) => s.deletePin("none"),
        (s: AppStoreState) => s.purgePin("none"),
        (s: AppStoreState) => s.emptyTrash(),
        (s: AppStoreState) => s.sweepExpiredPins(),
        (s: AppStoreState) => s.setLastTab("home"),
        (s: AppStoreState) => s.setMapViewActive(false),
        (s: AppStoreState) => s.showAllCompassGroups(),
      ].map(changes),
    ).toEqual(Array(8).fill(false));
    // A counterexample, which shows that `changes` does notice a notification.
    expect(changes((s) => s.setNightMode(false))).toBe(true);
  });
});

test.each(["setEditedPinId", "setActiveNavigationPinId"] as const)(
  "the sweep spares a pin until %s ends",
  (hold) => {
    // Expiry at the current moment already counts as expired, as the last sweep shows without
    // moving the clock.
    const id = store().addPin({ ...draft, expiresAt: NOW });
    store()[hold](id);
    store().sweepExpiredPins();
    expect(store().pins).toHaveLength(1);
    store()[hold](null);
    store().sweepExpiredPins();
    expect(store().pins).toEqual([]);
  },
);

describe("recording", () => {
  test("a temporary pin stays while its trail is recorded, and for good with the trail", () => {
    const id = store().addPin({ ...draft, accuracy: 5, expiresAt: NOW + 1000 });
    store().startTrailRecording(id, false);
    expect(store().recordingOriginProvisional).toBe(false);
    store().commitTrailBatch(
      [point(47, NOW), point(47.001, NOW + 60_000), point(47.002, NOW + 120_000)],
      false,
    );
    // Well past the expiry at one second, so only the recording keeps the pin.
    vi.setSystemTime(NOW + 120_000);
    store().sweepExpiredPins();
    expect(store().pins).toHaveLength(1);
    store().stopTrailRecording();
    store().sweepExpiredPins();
    // Stopping with a trail removes the expiry, so later sweeps spare the pin too.
    expect(store().pins[0]).not.toHaveProperty("expiresAt");
    expect(store().trails[id]?.points).toHaveLength(3);
    expect(store().recordingTrailPinId).toBeNull();
  });

  test("a recording without a trail removes the pin made for it, unless the user edited it", () => {
    const id = store().addPin(draft);
    store().startTrailRecording(id, true);
    // No points were committed, so there is no trail to keep.
    store().stopTrailRecording();
    expect([store().pins, store().trails]).toEqual([[], {}]);
    const named = store().addPin(draft);
    store().startTrailRecording(named, true);
    // An edit makes the pin the user's own, and it outlives the empty recording.
    store().updatePin(named, { name: "Spring" });
    store().stopTrailRecording();
    expect(store().pins).toMatchObject([{ name: "Spring" }]);
  });

  test("a pin made for a recording moves to a more accurate start", () => {
    const id = store().addPin({ ...draft, accuracy: 31 });
    store().startTrailRecording(id, true);
    // The first point has accuracy 5 against the pin's 31, so the pin moves to 47.01. The second
    // is no more accurate, and the pin stays.
    for (const latitude of [47.01, 47.02]) store().commitTrailBatch([point(latitude, NOW)], true);
    expect(store().pins).toMatchObject([{ id, latitude: 47.01, accuracy: 5 }]);
  });

  test("a late profile or step count is ignored if the trail was replaced", () => {
    const id = store().addPin(draft);
    store().saveDrawnTrail(id, [draft, draft]);
    // Keeps the array itself. The second save has the same coordinates, so they couldn't tell the
    // old trail from the new one.
    const points = store().trails[id]!.points;
    store().setTrailSteps(id, points, 150, false);
    store().setTrailSteps(id, points, 120, true);
    expect(store().trails[id]).toMatchObject({ steps: 150 });
    store().saveDrawnTrail(id, [draft, draft]);
    expect(changes((s) => s.setTrailSteps(id, points, 999, true))).toBe(false);
  });
});

test("imported pins come first, in the file's order", () => {
  const old = store().addPin(draft);
  // The emoji begins at the 200th UTF-16 unit and takes more than one, so the stored name ends
  // before it instead of with half a character.
  const item = { ...draft, name: `${"a".repeat(199)}🏔️ hut`, notes: "n".repeat(1200), trail: null };
  const ids = store().importGpx([item, item, item], {
    name: ` Tour${"r".repeat(99)}`,
    color: "red",
  });
  expect(store().pins.map(({ id }) => id)).toEqual([...ids, old]);
  // The three pins are made at the same frozen instant, so the index at the end tells their ids
  // apart.
  expect(ids.map((id) => id.at(-1))).toEqual(["0", "1", "2"]);
  expect(store().pins[0]?.name).toBe("a".repeat(199));
  expect(store().pins[0]?.notes).toHaveLength(1000);
  // The kept text has 39 characters, or 40 with the leading space that was trimmed.
  expect(store().groups[0]?.name).toBe(`Tour${"r".repeat(35)}`);
  // An empty import creates no group either.
  expect(store().importGpx([], { name: "x", color: "red" })).toEqual([]);
  expect(store().groups).toHaveLength(1);
});

test("the position on a trail is stored with its destination; an equal one changes nothing", () => {
  store().setTrailNavDestination("hut", "start");
  store().setTrailNavLastIndex("hut", 7);
  store().setTrailNavLastIndex("new", 2);
  const { trailNav } = store();
  expect(trailNav).toEqual({
    hut: { lastIndex: 7, destination: "start" },
    new: { lastIndex: 2, destination: "end" },
  });
  store().setTrailNavLastIndex("hut", 7);
  // The same object must remain, since subscribers compare by identity.
  expect(store().trailNav).toBe(trailNav);
});

test("setters enforce the limits of their settings", () => {
  const trims = [12.4, -10.6, -3.5, 2.5, Number.NaN].map((deg) => {
    store().setHeadingTrim(deg);
    return store().headingTrim;
  });
  // Rounds to whole degrees with halves going up, so -3.5 gives -3 and 2.5 gives 3, and limits the
  // result to 10 either way. NaN is ignored and leaves the previous 3.
  expect(trims).toEqual([10, -10, -3, 3, 3]);
  store().setLockedBearing(42);
  store().setNorthMode("magnetic");
  expect(store()).toMatchObject({ northMode: "magnetic", lockedBearing: 42 });
  store().setWeatherSlot2("barometer");
  expect([store().weatherSlot2, store().weatherSlot3]).toEqual(["barometer", "wind"]);
  store().completeOnboarding();
  expect(store().hasSeenWhatsNew110).toBe(true);
});

test("a country can be drawn again three times a day", () => {
  const round = { code: "FR", excludedCodes: [] } as unknown as NonNullable<
    AppStoreState["activeRound"]
  >;
  // Without an active round there is nothing to replace.
  expect(store().useRedraw(round)).toBe(false);
  store().setActiveRound({ ...round, code: "DE" });
  expect([1, 2, 3, 4].map(() => store().useRedraw(round))).toEqual([true, true, true, false]);
  // Each redraw adds the code of the round it replaces: first DE, then FR twice. The refused
  // fourth adds none.
  expect(store().activeRound?.excludedCodes).toEqual(["DE", "FR", "FR"]);
  vi.setSystemTime(NOW + DAY_MS);
  expect(store().useRedraw(round)).toBe(true);
});
