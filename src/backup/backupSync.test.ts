/*
 * Checks when the backup writes, retries, waits and stops, with the real store and `backupSync`
 * but a mocked cloud, sign-in and window lock. Time is faked and starts at 0 in each test, so the
 * expected times in `writes` are exact seconds. An edit made before `startBackupSync` is written
 * as soon as the sign-in is reported, and a later one after the delay of 3 s. `backupSync` keeps
 * its state in the module, so a test must leave it stopped and its last write successful.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { setAppState } from "@/platform/appState/fake";
import { pace } from "@/platform/storage/fake";
import { useAppStore } from "@/store/appStore";
import { lastWriteEnded, startBackupSync } from "./backupSync";
import type { BackupCloud } from "./cloud";

/**
 * Hoisted, like the two objects below, because the `vi.mock` factories run before the rest of the
 * file. It also serves as `auth`, so setting `currentUser` signs in or out, but the service learns
 * of it only through `report`.
 */
const signIn = vi.hoisted(() => ({
  currentUser: null as { uid: string } | null,
  report: () => {},
}));
const cloud = vi.hoisted(() => ({
  merge: null as unknown as BackupCloud["merge"],
  confirmAccount: async () => {},
}));

/**
 * While this promise is pending, another window holds the lock.
 */
const otherWindow = vi.hoisted(() => ({ hasWritten: Promise.resolve() }));

vi.mock("@/platform/windowLock", () => ({
  withWindowLock: (_: string, operation: () => Promise<void>) =>
    otherWindow.hasWritten.then(operation),
}));
vi.mock("@/platform/appInfo", () => ({ APP_VERSION: "1.10.0" }));
vi.mock("@/cloud/client", () => ({ auth: signIn }));
vi.mock("@/cloud/rest", () => ({ SERVER_TIME: 0 }));
vi.mock("firebase/auth", () => ({
  onAuthStateChanged(_: unknown, listener: (user: unknown) => void) {
    signIn.report = () => listener(signIn.currentUser);
    // Not called directly, because `startBackupSync` sets `listeners` only after it has
    // subscribed, and a pass before that would find the backup inactive.
    queueMicrotask(signIn.report);
    return () => {};
  },
}));
vi.mock("./cloud", () => ({
  backupCloud: (): BackupCloud => ({
    read: async () => null,
    // Looks up `merge` at each call, so a test can replace it while the backup runs.
    merge: (update) => cloud.merge(update),
    confirmAccount: () => cloud.confirmAccount(),
  }),
}));

const store = () => useAppStore.getState();
const mark = (name: string) =>
  store().addPin({ name, latitude: 47, longitude: 8, category: "", photoUri: null });

/** The time of each write in seconds, and its number of records. */
let writes: [at: number, records: number][];
let stop = () => {};

beforeEach(async () => {
  vi.useFakeTimers({ now: 0 });
  await vi.advanceTimersByTimeAsync(0);
  const phone = { backupDeviceId: "A", cloudBackupEnabled: true };
  useAppStore.setState({ ...useAppStore.getInitialState(), ...phone });
  signIn.currentUser = { uid: Math.random().toString() };
  writes = [];
  cloud.merge = async (update) => {
    // `meta` is written along with the records, but isn't one.
    const records = Object.keys(update).filter((path) => path !== "meta");
    writes.push([Date.now() / 1000, records.length]);
  };
});
afterEach(() => {
  stop();
  setAppState("active");
});

test("several edits are one write, which is sent at once when the app goes to the background", async () => {
  stop = startBackupSync();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(writes).toEqual([]);
  mark("Hut");
  await vi.advanceTimersByTimeAsync(2000);
  // At 12 s, so the delay that would have ended at 13 s starts again and both pins are written at
  // 15 s.
  mark("Car");
  await vi.advanceTimersByTimeAsync(8000);
  expect(writes).toEqual([[15, 2]]);
  expect(store().backupLastSyncedAt).toBe(15_000);
  mark("Boat");
  // Leaving the foreground skips the delay: the write comes at 20 s, not at 23 s.
  setAppState("background");
  await vi.advanceTimersByTimeAsync(10_000);
  expect(writes).toEqual([
    [15, 2],
    [20, 1],
  ]);
});

test("the backup goes on in a new window that opens before the old one closes", async () => {
  const stopOld = startBackupSync();
  mark("Hut");
  stop = startBackupSync();
  // Must do nothing, since the second start has replaced `listeners`. Otherwise the edit below
  // would never be written.
  stopOld();
  await vi.advanceTimersByTimeAsync(1000);
  mark("Car");
  await vi.advanceTimersByTimeAsync(10_000);
  expect(writes.map(([, records]) => records)).toEqual([1, 1]);
});

test("a failed write is retried without another edit", async () => {
  const { merge } = cloud;
  cloud.merge = () => Promise.reject(new Error("No network"));
  vi.spyOn(console, "warn").mockImplementation(() => {});
  mark("Hut");
  stop = startBackupSync();
  // The delays are 5, 10, 20 and 40 s, then 60 s each, so attempts fail at 0, 5, 15, 35, 75, 135,
  // 195 and 255 s. The next one, at 315 s, falls into the last minute and succeeds, which also
  // resets the delay for the tests that follow.
  await vi.advanceTimersByTimeAsync(300_000);
  cloud.merge = merge;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(writes).toEqual([[expect.any(Number), 1]]);
});

test("a window waits while another one writes", async () => {
  let endWrite = () => {};
  otherWindow.hasWritten = new Promise((resolve) => (endWrite = resolve));
  mark("Hut");
  stop = startBackupSync();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(writes).toEqual([]);
  endWrite();
  await vi.advanceTimersByTimeAsync(0);
  // Requested at 0 s, but written only when the lock is free at 10 s.
  expect(writes).toEqual([[10, 1]]);
});

test("nothing is written after the backup is switched off and the last write has ended", async () => {
  const { merge } = cloud;
  let arrive = () => {};
  cloud.merge = async (update) => {
    // Holds the write until `arrive` is called, like a slow network.
    await new Promise<void>((resolve) => (arrive = resolve));
    await merge(update);
  };
  mark("Hut");
  stop = startBackupSync();
  await vi.advanceTimersByTimeAsync(100);
  // Queued while the first write is under way. It must stay unwritten, because `stop` comes before
  // its delay ends.
  mark("Car");
  stop();
  const ended = vi.fn();
  void lastWriteEnded().then(ended);
  await vi.advanceTimersByTimeAsync(1000);
  expect(ended).not.toHaveBeenCalled();
  // After 1.1 s, so before `lastWriteEnded` would abort the request at 3 s.
  arrive();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(ended).toHaveBeenCalled();
  expect(writes).toHaveLength(1);
});

test("without a signed-in user the backup stays switched on and continues after the next sign-in", async () => {
  const user = signIn.currentUser;
  signIn.currentUser = null;
  store().setCloudBackupEnabled(true);
  mark("Hut");
  stop = startBackupSync();
  await vi.advanceTimersByTimeAsync(10_000);
  expect([store().cloudBackupEnabled, store().backupSignedOut]).toEqual([true, true]);
  expect(writes).toEqual([]);
  signIn.currentUser = user;
  // The report starts a pass without the delay, hence the write at 10 s.
  signIn.report();
  await vi.advanceTimersByTimeAsync(1000);
  expect(store().backupSignedOut).toBe(false);
  expect(writes).toEqual([[10, 1]]);
});

test("a week after the last edit, a new start renews the time of the backup if there is a network", async () => {
  mark("Hut");
  stop = startBackupSync();
  await vi.advanceTimersByTimeAsync(1000);
  stop();
  const writtenAt = store().backupLastSyncedAt;
  // Moves only the clock, without running timers. The last backup is now older than the day after
  // which it is confirmed.
  vi.setSystemTime(7 * 86_400_000);
  const { confirmAccount } = cloud;
  cloud.confirmAccount = () => Promise.reject(new Error("No network"));
  // A failed confirmation isn't retried, as nothing is waiting to be written. That is why the test
  // starts the backup once more below.
  stop = startBackupSync();
  await vi.advanceTimersByTimeAsync(1000);
  expect(store().backupLastSyncedAt).toBe(writtenAt);
  cloud.confirmAccount = confirmAccount;
  stop = startBackupSync();
  await vi.advanceTimersByTimeAsync(1000);
  expect(store().backupLastSyncedAt).toBeGreaterThanOrEqual(7 * 86_400_000);
  // Still only the first write: the confirmation renews the time without sending a record.
  expect(writes).toHaveLength(1);
});

// Last, because the store waits for ever from here on. The next test file gets another.
test("a storage that never responds doesn't block the backup", async () => {
  // From here on, the storage never finishes an operation.
  pace.delayMs = () => Infinity;
  mark("Hut");
  stop = startBackupSync();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(writes).toHaveLength(1);
  vi.resetModules();
});
