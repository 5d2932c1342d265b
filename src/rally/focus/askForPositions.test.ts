/*
 * Checks when `askForPositions` writes, renews and withdraws a request, and when it sends a wake
 * push. The database and push calls are mocked and time is faked, so `pass` runs the renewals and
 * delays.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { setAppState } from "@/platform/appState/fake";
import { askForPositions, type RallyFocusRequestState } from "./askForPositions";
import { clearRallyFocus, requestRallyFocus, requestRallyWake } from "./focusRequests";

vi.mock("./focusRequests", () => ({
  requestRallyFocus: vi.fn(async () => true),
  clearRallyFocus: vi.fn(async () => {}),
  requestRallyWake: vi.fn(async () => ({ pushed: true, outcome: "sent" })),
}));

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000 });
  vi.clearAllMocks();
});
afterEach(() => vi.useRealTimers());

function ask(uid = "bob") {
  let state: RallyFocusRequestState | null = null;
  const stop = askForPositions("ABCD2345", uid, (next) => (state = next));
  return { stop, state: () => state };
}
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

test("renewals keep the time of the request, and pause while the app is in the background", async () => {
  const { stop, state } = ask();
  await pass(0);
  const wake = { outcome: "sent", at: 1_000_000 };
  expect(state()).toEqual({ askedAt: 1_000_000, landedAt: 1_000_000, wake });
  await pass(45_000);
  // The renewal carries no wake push, so it leaves both times at those of the first request.
  expect(requestRallyFocus).toHaveBeenCalledTimes(2);
  expect(state()).toMatchObject({ askedAt: 1_000_000, landedAt: 1_000_000 });

  setAppState("background");
  await pass(90_000);
  expect(requestRallyFocus).toHaveBeenCalledTimes(2);
  expect(requestRallyWake).toHaveBeenCalledTimes(1);
  setAppState("active");
  await pass(0);
  // 1,000,000 + 45,000 + 90,000 ms: the return from the background makes a wake push due, so this
  // request sets new times.
  expect(state()?.landedAt).toBe(1_135_000);
  // "inactive" is a system dialog over the app, after which no new wake push is needed.
  setAppState("inactive");
  setAppState("active");
  await pass(0);
  // "inactive" sends nothing and "active" sends once, which makes four requests, but only
  // "background" makes another wake push due.
  expect(requestRallyFocus).toHaveBeenCalledTimes(4);
  expect(requestRallyWake).toHaveBeenCalledTimes(2);
  stop();
});

test("without a delivered wake push the member does not count as asked", async () => {
  vi.mocked(requestRallyWake).mockResolvedValueOnce({ pushed: false, outcome: "no device" });
  const { stop, state } = ask();
  await pass(0);
  expect(state()).toMatchObject({ askedAt: null, landedAt: 1_000_000 });
  stop();
});

test("a request without a network is sent again with the next renewal", async () => {
  vi.mocked(requestRallyFocus).mockResolvedValueOnce(false);
  const { stop, state } = ask();
  await pass(0);
  expect(state()).toMatchObject({ askedAt: null, landedAt: null });
  await pass(45_000);
  // The failed write left the wake push due, so the renewal 45 s later counts as a first request
  // and sets both times.
  expect(state()).toMatchObject({ askedAt: 1_045_000, landedAt: 1_045_000 });
  stop();
});

test("the request is withdrawn 3 s after the last screen about the member has closed", async () => {
  // The count of screens outlives a test, and the other tests end before their withdrawal runs.
  // Bob's count never returns to zero, hence another member here.
  const sheet = ask("cleo");
  await pass(500);
  sheet.stop();
  await pass(2000);
  // Opens at 2.5 s, before the sheet's withdrawal at 3.5 s. That one finds two screens and only
  // lowers the count to one.
  const navigation = ask("cleo");
  await pass(10_000);
  expect(clearRallyFocus).not.toHaveBeenCalled();
  navigation.stop();
  await pass(2999);
  expect(clearRallyFocus).not.toHaveBeenCalled();
  await pass(1);
  expect(clearRallyFocus).toHaveBeenCalledExactlyOnceWith("ABCD2345", "cleo");
});
