/*
 * Checks how wrong or hostile values from other phones are dropped when records are read. The
 * clock is frozen at `NOW`, so expiries can be compared exactly.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { parseFocus, readMembers, readRally } from "./records";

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

test("times beyond the limit of dates are ignored", () => {
  // 1e300 is a finite number but no valid time. `expiresAt` has no fallback, so the whole `meta`
  // becomes null, whereas a wrong `fixedAt` costs the position only that field.
  const meta = { owner: "ann", name: "Ann's Rally", createdAt: NOW, expiresAt: 1e300 };
  const positions = { bob: { lat: 46.5, lng: 7.9, accuracy: 5, updatedAt: NOW, fixedAt: -1e300 } };
  const rally = readRally({ meta, positions });
  expect(rally.meta).toBeNull();
  expect(rally.positions).toEqual({ bob: { ...positions.bob, fixedAt: undefined } });
});

test("pictures are loaded only from Google's server", () => {
  const photo = "https://lh3.googleusercontent.com/a/ACg8ocK_x-1=s96-c";
  const shown = (address: string) => readMembers({ bob: { photo: address } })["bob"]?.photo;
  expect(shown(photo)).toBe(photo);
  expect(shown("https://example.org/bob.jpg")).toBeUndefined();
  expect(shown(`${photo}"),url("https://example.org/bob.jpg`)).toBeUndefined();
});
