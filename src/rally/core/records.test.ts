import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { parseFocus } from "./records";

const NOW = 1_800_000_000_000;
const inMinutes = (minutes: number) => NOW + minutes * 60_000;

beforeEach(() => void vi.useFakeTimers({ now: NOW }));
afterEach(() => void vi.useRealTimers());

test.each([
  [null, 0, []],
  [{ ann: inMinutes(5), bob: inMinutes(-1), cleo: "soon" }, inMinutes(5), ["ann"]],
  [{ ann: inMinutes(2), bob: inMinutes(10) }, inMinutes(10), ["ann", "bob"]],
  // More than an hour ahead is ignored.
  [{ ann: inMinutes(61), bob: Infinity }, 0, []],
])("focus requests %o: the latest expires at %i", (focus, latest, requesters) => {
  expect(parseFocus(focus as Record<string, number> | null)).toEqual({ latest, requesters });
});
