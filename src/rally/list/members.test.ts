import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { type RallyPosition, readRally } from "@/rally/core/records";
import type { PinSortMode } from "@/store/types";
import { batteryOf } from "./battery";
import { nearbyPinsAround, pinAtHand } from "./nearbyPins";
import { rallyRows } from "./rallyRows";

const HERE = { latitude: 47, longitude: 8 };
const away = (metres: number) => destinationPoint(HERE.latitude, HERE.longitude, 90, metres);
const position = (metres: number, fixedAt: number) => {
  const { latitude: lat, longitude: lng } = away(metres);
  return { lat, lng, updatedAt: 9999, fixedAt };
};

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

function names(sortMode: PinSortMode, query = "", userLocation: typeof HERE | null = HERE) {
  const how = { ownUid: "ann", userLocation, sortMode, query, language: "en" };
  return rallyRows(RALLY, how).map(({ member }) => member.name);
}

test("members are sorted by name, distance or time, those without a position last", () => {
  expect(names("name")).toEqual(["Ann", "Bob", "Éva", "Fay", "Zoe"]);
  expect(names("nearby")).toEqual(["Ann", "Éva", "Bob", "Zoe", "Fay"]);
  expect(names("recent")).toEqual(["Bob", "Éva", "Ann", "Zoe", "Fay"]);
  expect(names("nearby", "", null)).toEqual(["Zoe", "Ann", "Bob", "Éva", "Fay"]);
  expect(names("name", " B ")).toEqual(["Bob"]);
});

test.each([
  [88, false, "battery-full", false],
  [87, false, "battery-three-quarters", false],
  [13, false, "battery-quarter", true],
  [12, false, "battery-empty", true],
  [15, false, "battery-quarter", true],
  [16, false, "battery-quarter", false],
  [5, true, "bolt", false],
])("a phone at %i %% (charging: %s) shows %s, low: %s", (battery, charging, icon, isLow) => {
  const shared: RallyPosition = { lat: 0, lng: 0, accuracy: null, battery, charging };
  expect(batteryOf(shared)).toEqual({ icon, level: battery, isLow });
});

test("a member is at the nearest pin only within 150 m; pins within 300 m are nearby", () => {
  const pin = (metres: number) => ({
    ...away(metres),
    id: String(metres),
    name: "",
    category: "tent",
    photoUri: null,
    createdAt: 0,
    unseen: false,
  });
  const nearby = nearbyPinsAround([400, 290, 149].map(pin), HERE);
  expect(nearby.map((near) => near.pin.id)).toEqual(["149", "290"]);
  expect(pinAtHand(nearby)?.id).toBe("149");
  expect(pinAtHand(nearbyPinsAround([pin(151)], HERE))).toBeNull();
  expect(nearbyPinsAround([9, 8, 7, 6, 5, 4, 3, 2, 1].map(pin), HERE)).toHaveLength(8);
});
