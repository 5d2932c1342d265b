import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { setAppState } from "@/platform/appState/fake";
import { askForPositions, type FocusRequest } from "./askForPositions";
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
  let request: FocusRequest | null = null;
  const stop = askForPositions("ABCD2345", uid, (told) => (request = told));
  return { stop, request: () => request };
}
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

test("a renewal keeps the time of the request, and stops while the app is in the background", async () => {
  const { stop, request } = ask();
  await pass(0);
  const wake = { outcome: "sent", at: 1_000_000 };
  expect(request()).toEqual({ wokenAt: 1_000_000, landedAt: 1_000_000, wake });
  await pass(45_000);
  expect(requestRallyFocus).toHaveBeenCalledTimes(2);
  expect(request()).toMatchObject({ wokenAt: 1_000_000, landedAt: 1_000_000 });

  setAppState("background");
  await pass(90_000);
  expect(requestRallyFocus).toHaveBeenCalledTimes(2);
  expect(requestRallyWake).toHaveBeenCalledTimes(1);
  setAppState("active");
  await pass(0);
  expect(request()?.landedAt).toBe(1_135_000);
  // "inactive" is a system dialog over the app: the other phone is still awake after it.
  setAppState("inactive");
  setAppState("active");
  await pass(0);
  expect(requestRallyFocus).toHaveBeenCalledTimes(4);
  expect(requestRallyWake).toHaveBeenCalledTimes(2);
  stop();
});

test("without a wake push only the write to the database counts as a request", async () => {
  vi.mocked(requestRallyWake).mockResolvedValueOnce({ pushed: false, outcome: "no device" });
  const { stop, request } = ask();
  await pass(0);
  expect(request()).toMatchObject({ wokenAt: null, landedAt: 1_000_000 });
  stop();
});

test("the request stays from one screen to the next, and is withdrawn 3 s after the last", async () => {
  const sheet = ask("cleo");
  await pass(500);
  sheet.stop();
  await pass(2000);
  const guidance = ask("cleo");
  await pass(10_000);
  expect(clearRallyFocus).not.toHaveBeenCalled();
  guidance.stop();
  await pass(2999);
  expect(clearRallyFocus).not.toHaveBeenCalled();
  await pass(1);
  expect(clearRallyFocus).toHaveBeenCalledExactlyOnceWith("ABCD2345", "cleo");
});
