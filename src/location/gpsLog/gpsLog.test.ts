/*
 * Runs the recorder and the replay together on the real app store, with fake timers and fakes for
 * the log files, the rotation sensor and the app state. The tests flip the store's recording
 * switch or choose a replay file, let time pass, and then read back the written JSON lines or the
 * position in the store. Since the clock starts at `START`, the name of the first log is known in
 * advance.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { setAppState } from "@/platform/appState/fake";
import { disk, written } from "@/platform/logFiles/fake";
import { rotationSensor } from "@/platform/rotation/fake";
import { useAppStore } from "@/store/appStore";
import type { SharedUserLocation } from "@/store/types";
import { listGpsLogs } from "./logs";
import { startGpsRecorder } from "./recorder";
import { startGpsReplay } from "./replay";
import { logGpsLine } from "./writer";

const START = new Date(2025, 5, 1, 9, 5, 2).getTime();
const NAME = "gps-2025-06-01_090502.jsonl";
const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
let stops: (() => void)[] = [];

beforeEach(() => {
  vi.useFakeTimers({ now: START });
  warn.mockClear();
  written.clear();
  disk.error = null;
  setAppState("active");
  // `true` replaces the whole state, so nothing set by an earlier test remains. This comes before
  // the recorder starts, because the recorder reads the switch immediately.
  useAppStore.setState({ ...useAppStore.getInitialState(), cachedDeclination: 3.2 }, true);
  stops = [startGpsRecorder(), startGpsReplay()];
});
afterEach(() => {
  // Stopped while the fake timers are still installed, since the recorder's interval was created
  // with them.
  for (const stop of stops) stop();
  vi.useRealTimers();
});

const state = () => useAppStore.getState();
/**
 * The async variant also lets pending promises settle, so even `pass(0)` is enough for a file to
 * be opened.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);
/**
 * A file that was never written gives no lines; a damaged line makes `JSON.parse` throw and fails
 * the test.
 */
const linesOf = (name: string) =>
  (written.get(name) ?? "").split("\n").flatMap((line) => (line ? [JSON.parse(line)] : []));

async function setRecording(on: boolean) {
  state().setDevGpsRecording(on);
  // The recorder listens for positions only once its file is open, so a test must wait before it
  // calls `locate`.
  await pass(0);
}
function locate(latitude: number, fields: Partial<SharedUserLocation> = {}) {
  const here = { latitude, longitude: 10, accuracy: 5, speed: null, timestamp: Date.now() };
  state().setSharedUserLocation({ ...here, ...fields });
}
/** Stores a log with one position at each of these seconds. */
function plantLog(name: string, ...seconds: number[]) {
  // Second 100 gives latitude 10, received at 100,000 ms with a fix time 800 ms earlier. The log
  // ends in a line cut off halfway, which the parser has to skip.
  const fixes = seconds.map((second) => {
    const rt = 1000 * second;
    return JSON.stringify({ type: "fix", rt, t: rt - 800, lat: second / 10, lng: 10, acc: 5 });
  });
  written.set(name, `{"type":"header","startedAt":1000}\n${fixes.join("\n")}\n{"type":"fi`);
}

test("a recording has all events in order and is written to its file every few seconds", async () => {
  await setRecording(true);
  locate(47.123456789, { timestamp: START - 800, speed: 1.23456, course: Number.NaN });
  logGpsLine({ type: "tm", rt: Date.now(), src: "map", mode: "hold", why: "stale" });
  // Setting the same object again must not add a second line, because the subscription reports
  // only changed values.
  const held = state().sharedUserLocation;
  state().setSharedUserLocation(held);
  // The header is in the file at once; the other lines wait in the writer until the next flush.
  expect(linesOf(NAME)).toEqual([
    {
      type: "header",
      v: 1,
      platform: "android",
      startedAt: START,
      declination: 3.2,
      headingTrim: 0,
    },
  ]);

  await pass(5000);
  const fix = { type: "fix", rt: START, t: START - 800, lat: 47.1234568, lng: 10, acc: 5 };
  expect(linesOf(NAME).slice(1)).toEqual([
    { ...fix, spd: 1.235, spdAcc: null, crs: null, crsAcc: null, alt: null, altAcc: null },
    { type: "tm", rt: START, src: "map", mode: "hold", why: "stale" },
  ]);

  locate(48);
  setAppState("background");
  locate(49);
  // Leaving the foreground flushes immediately: header, first fix, "tm" and 48 are saved without
  // any time passing, while 49 waits for the flush on stopping.
  expect(linesOf(NAME)).toHaveLength(4);
  await setRecording(false);
  locate(50);
  logGpsLine({ type: "nav", rt: Date.now(), mode: "ended" });
  await pass(10_000);
  // Lines without a latitude appear as their type. Neither 50 nor the "nav" line is there, as both
  // came after the stop.
  expect(linesOf(NAME).map(({ type, lat = type }) => lat)).toEqual([
    "header",
    47.1234568,
    "tm",
    48,
    49,
  ]);
});

test("the attitude is recorded at most four times a second", async () => {
  await setRecording(true);
  // 100 and 200 come less than 250 ms after the sample at 0; 300 is taken, and 600 is another 300
  // ms later.
  for (const atMs of [0, 100, 200, 300, 600]) {
    await pass(START + atMs - Date.now());
    rotationSensor.deliver({ qx: 0, qy: 0, qz: 0, qw: 1, headingDeg: -1, accuracy: 3 });
  }
  await setRecording(false);
  const samples = linesOf(NAME).slice(1);
  expect(samples.map(({ rt }) => rt - START)).toEqual([0, 300, 600]);
  // The delivered heading of -1 is logged as null.
  expect(samples[0]).toEqual({ type: "rv", rt: START, q: [0, 0, 0, 1], hd: null, a: 3 });
});

test("two recordings started in the same second have different file names", async () => {
  for (const latitude of [1, 2]) {
    await setRecording(true);
    locate(latitude);
    await setRecording(false);
  }
  expect([...written.keys()]).toEqual([NAME, NAME.replace(".", "-2.")]);
  expect(linesOf(NAME)[1].lat).toBe(1);
});

test("a recording that can't start reports it and is switched off; a later write error doesn't end it", async () => {
  disk.error = new Error("no space");
  await setRecording(true);
  expect(state().devGpsRecording).toBe(false);
  expect(warn).toHaveBeenCalledWith("[gps-log] could not start recording:", disk.error);

  disk.error = null;
  await setRecording(true);
  // The file is already open this time, so the error hits the flush after five seconds, which only
  // warns.
  disk.error = new Error("no space");
  locate(47);
  await pass(5000);
  expect(warn).toHaveBeenCalledWith("[gps-log] flush failed:", disk.error);
  expect(state().devGpsRecording).toBe(true);
  disk.error = null;
});

test("a replay has the original timing, then ends; it is not recorded", async () => {
  plantLog("walk.jsonl", 100, 101, 105);
  await setRecording(true);
  state().setDevGpsReplayFile("walk.jsonl");
  const seen: number[] = [];
  for (let second = 0; second <= 5; second++) {
    await pass(second === 0 ? 0 : 1000);
    seen.push(state().sharedUserLocation!.latitude);
    if (second === 1) expect(state().sharedUserLocation!.timestamp).toBe(Date.now() - 800);
  }
  // The gaps of the log, one second and then four, are kept: 10.1 stays until 10.5 arrives in the
  // fifth second. Fix times are moved along and remain 800 ms behind the clock.
  expect(seen).toEqual([10, 10.1, 10.1, 10.1, 10.1, 10.5]);
  expect(state().devGpsReplayFile).toBeNull();
  await setRecording(false);
  // Only the header: recording was on throughout, but positions are skipped while a replay file is
  // set.
  expect(linesOf(NAME)).toHaveLength(1);
});

test("a stopped replay gives no more positions; one without positions ends at once", async () => {
  plantLog("walk.jsonl", 0, 1);
  state().setDevGpsReplayFile("walk.jsonl");
  await pass(0);
  state().setDevGpsReplayFile(null);
  await pass(2000);
  // Still the latitude of second 0; the next position would have been 0.1.
  expect(state().sharedUserLocation?.latitude).toBe(0);

  for (const name of ["empty.jsonl", "missing.jsonl"]) {
    // `{}` is valid JSON but has no type, so this log has no positions.
    written.set("empty.jsonl", "{}\n");
    state().setDevGpsReplayFile(name);
    await pass(0);
    expect(state().devGpsReplayFile).toBeNull();
  }
});

test("an unreadable log is listed last", async () => {
  written.set("broken.jsonl", null);
  plantLog("walk.jsonl", 3, 65);
  written.set("notes.txt", "");
  // The planted text is plain ASCII, so its length equals its size in bytes.
  const sizeBytes = written.get("walk.jsonl")!.length;
  // 65 - 3 = 62 seconds. Without a start time the broken log sorts as 0, hence last, and the .txt
  // file is left out.
  expect(await listGpsLogs()).toEqual([
    { name: "walk.jsonl", sizeBytes, startedAt: 1000, durationMs: 62_000, fixCount: 2 },
    { name: "broken.jsonl", sizeBytes: 0, startedAt: null, durationMs: 0, fixCount: 0 },
  ]);
});
