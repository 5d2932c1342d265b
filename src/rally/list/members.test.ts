/*
 * Checks the helpers behind the member list: the order and filter of the rows, the battery glyphs
 * and the pins near a member. Places are made by distance from one fixed point, so the expected
 * orders can be read off the metres in the fixtures.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { unitFormats } from "@/geo/unitFormats";
import { readRally } from "@/rally/core/records";
import type { PinSortMode } from "@/store/types";
import { batteryIcon, isBatteryLow } from "./battery";
import { nearbyPinsAround, pinAtMember } from "./nearbyPins";
import { rallyRows } from "./rallyRows";

const HERE = { latitude: 47, longitude: 8 };
/**
 * A point due east of `HERE`, so its distance from there is the number passed in.
 */
const away = (metres: number) => destinationPoint(HERE.latitude, HERE.longitude, 90, metres);
/**
 * `updatedAt` is the same for everyone, so an order by time can only come from `fixedAt`.
 */
const position = (metres: number, fixedAt: number) => {
  const { latitude: lat, longitude: lng } = away(metres);
  return { lat, lng, updatedAt: 9999, fixedAt };
};

/**
 * Zoe and Fay have no position. Zoe comes first in the record, which tells a kept order from an
 * alphabetical one.
 */
const RALLY = readRally({
  meta: { owner: "bob", name: "Bob's", expiresAt: 1 },
  members: {
    silent: { name: "Zoe" },
    ann: { name: "Ann" },
    bob: { name: "Bob" },
    eva: { name: "Éva" },
    mute: { name: "Fay" },
  },
  positions: { ann: position(0, 100), bob: position(500, 300), eva: position(40, 200) },
});

const units = unitFormats({
  system: "metric",
  elevationSystem: "metric",
  precise: false,
  language: "en",
});

function names(sortMode: PinSortMode, filterQuery = "", sortOrigin: typeof HERE | null = HERE) {
  const options = { ownUid: "ann", userLocation: null, sortOrigin, sortMode, filterQuery, units };
  return rallyRows(RALLY, options).map(({ member }) => member.name);
}

test("members are sorted by name, distance or time, those without a position last", () => {
  expect(names("name")).toEqual(["Ann", "Bob", "Éva", "Fay", "Zoe"]);
  expect(names("nearby")).toEqual(["Ann", "Éva", "Bob", "Zoe", "Fay"]);
  expect(names("recent")).toEqual(["Bob", "Éva", "Ann", "Zoe", "Fay"]);
  // Without an origin every distance is null and ranks equal, so the order of the record remains.
  expect(names("nearby", "", null)).toEqual(["Zoe", "Ann", "Bob", "Éva", "Fay"]);
  // The query is trimmed and its case folded: " B " finds "Bob".
  expect(names("name", " B ")).toEqual(["Bob"]);
});

// The levels lie on both sides of a limit: 88 and 87, 16 and 15, 13 and 12.
test.each([
  [88, "battery-full", false],
  [87, "battery-three-quarters", false],
  [16, "battery-quarter", false],
  [15, "battery-quarter", true],
  [13, "battery-quarter", true],
  [12, "battery-empty", true],
])("a phone at %i %% shows %s, low: %s", (level, icon, isLow) => {
  expect(batteryIcon(level)).toBe(icon);
  expect(isBatteryLow(level, false)).toBe(isLow);
  expect(isBatteryLow(level, true)).toBe(false);
});

test("a member is at the nearest pin only within 150 m, known to within 150 m; pins within 300 m are nearby", () => {
  const pin = (metres: number) => ({
    ...away(metres),
    id: String(metres),
    name: "",
    category: "tent",
    photoUri: null,
    createdAt: 0,
    unseen: false,
  });
  const around = (metres: number[]) =>
    nearbyPinsAround(metres.map(pin), HERE.latitude, HERE.longitude);
  // 400 m is beyond the radius and drops out; the other two are sorted nearest first.
  const nearby = around([400, 290, 149]);
  expect(nearby.map((near) => near.pin.id)).toEqual(["149", "290"]);
  expect(pinAtMember(nearby)?.id).toBe("149");
  // An accuracy of exactly 150 m still counts, 151 m does not.
  expect(pinAtMember(nearby, 150)?.id).toBe("149");
  expect(pinAtMember(nearby, 151)).toBeNull();
  expect(pinAtMember(around([151]))).toBeNull();
  // Nine pins are in range, but the list is cut to eight.
  expect(around([9, 8, 7, 6, 5, 4, 3, 2, 1])).toHaveLength(8);
});
