/*
 * Tests the delivery log through the text that it leaves in a fake storage. Each test starts a
 * process of its own by loading the modules anew, and fake timers control both the clock and the
 * pauses between deliveries. Reading first lets pending work finish.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { DeliveryLogEntry } from "./deliveryLog";

const KEY = "pellmora.location.deliveryLog";
const MINUTE_MS = 60_000;

async function startProcess(storedText?: string) {
  // The log keeps its counters in module variables, so only a fresh import starts like a new
  // process. The fake storage is imported after the reset, to be the instance that the log uses.
  vi.resetModules();
  const { stored } = await import("@/platform/storage/fake");
  if (storedText !== undefined) stored.set(KEY, storedText);
  const log = await import("./deliveryLog");
  const read = async () => {
    await vi.advanceTimersByTimeAsync(0);
    return JSON.parse(stored.get(KEY) ?? "[]");
  };
  return { ...log, read };
}

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000_000 });
  return () => vi.useRealTimers();
});

test("the log continues that of the earlier process and has a maximum length", async () => {
  // The entries have the times 0 to 299; the new one pushes out the oldest, so the first is then
  // 1.
  const earlier = Array.from({ length: 300 }, (_, at) => ({ at, kind: "heartbeat" }));
  const log = await startProcess(JSON.stringify(earlier));
  log.logLocationEvent("start", "again");
  const entries = await log.read();
  expect(entries).toHaveLength(300);
  expect([entries[0].at, entries.at(-1).detail]).toEqual([1, "again"]);
});

test("a damaged log is replaced", async () => {
  const log = await startProcess("[{");
  log.logLocationEvent("start");
  expect(await log.read()).toHaveLength(1);
});

test("deliveries are combined into one entry a minute, and a backlog is marked", async () => {
  const log = await startProcess();
  // The first delivery is written at once, as nothing was written before. The next 60 are
  // collected until a full minute has passed.
  for (let second = 0; second <= 60; second++) {
    log.noteDelivery(1, 1, Date.now());
    vi.advanceTimersByTime(1000);
  }
  // Only a second after the last entry, this delivery waits. The next one comes a minute later and
  // writes both, when the newest fix is 12 minutes old.
  log.noteDelivery(1, 25, Date.now() - 11 * MINUTE_MS);
  vi.advanceTimersByTime(MINUTE_MS);
  log.noteDelivery(1, 0, undefined);
  const entries = await log.read();
  expect(entries).toMatchObject([
    { kind: "delivery", deliveries: 1, fixes: 1, fixAgeMs: 0 },
    { kind: "delivery", deliveries: 60, fixes: 60 },
    { kind: "backlog", deliveries: 2, fixes: 25, detail: "held back for 12 min" },
  ]);
});

test("an entry has the network state read after the previous entry", async () => {
  const log = await startProcess();
  const { network } = await import("@/platform/connection/fake");
  const answers = [
    { type: "wifi", isInternetReachable: false },
    { type: "none", isInternetReachable: false },
    null,
  ] as const;
  // The first entry is written before any answer is known. The last two show that an answer of
  // null keeps the earlier state.
  for (const connection of [...answers, null]) {
    network.connection = connection;
    log.logLocationEvent("heartbeat");
    await log.read();
  }
  const entries: DeliveryLogEntry[] = await log.read();
  expect(entries.map(({ net }) => net)).toEqual([undefined, "wifi?", "none", "none"]);
});
