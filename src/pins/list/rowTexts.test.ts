/*
 * Checks the spoken label of a row, the key that holds its distance texts, and the expiry and
 * countdown of pins. Labels are built by way of `distanceKey` and `parseDistanceKey`, so the cases
 * also cover the round trip through the key. Positions differ in latitude only, which makes
 * distances easy to work out: 0.01° is about 1.1 km.
 */
import { expect, test } from "vitest";
import { unitFormats } from "@/geo/unitFormats";
import { i18n } from "@/i18n";
import { examplePin } from "@/store/examplePin";
import type { Pin, TrashedPin } from "@/store/types";
import { distanceKey, parseDistanceKey } from "./distances";
import { countdown, expiryOf, rowLabel } from "./rowTexts";
import type { TrailEndpoints } from "./trailMaps";

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
const here = { latitude: 47, longitude: 8 };
interface SpokenTrail {
  lengthM: number;
  ends?: TrailEndpoints;
}
/**
 * The start is 0.0002° or about 22 m from `here`, within the threshold of 50 m, so it is spoken as
 * "Nearby". The end is 0.02° away, about 2.2 km.
 */
const trail: SpokenTrail = {
  lengthM: 2400,
  ends: { start: { latitude: 47.0002, longitude: 8 }, end: { latitude: 47.02, longitude: 8 } },
};
const units = unitFormats({
  system: "metric",
  elevationSystem: "metric",
  precise: false,
  language: "en",
});
const context = { units, nearbyThresholdM: 50 };

function spoken(
  pin: Partial<Pin>,
  {
    trashed = false,
    position = here as typeof here | null,
    trail: of = undefined as SpokenTrail | undefined,
  } = {},
) {
  const whole = examplePin({ latitude: 47.01, ...pin });
  // Without a position the key is empty and parses to null, which the label speaks as "No GPS".
  const distances = parseDistanceKey(distanceKey(position, whole, of?.ends, context));
  return rowLabel(
    { pin: whole, trashed, distances, hasTrail: !!of, trailLengthM: of?.lengthM, units },
    i18n.t,
  );
}

// "New" is dropped in the trash, but notes are still mentioned. A trail without known ends, or a
// missing position, falls back to "has trail" without a length.
test.each([
  [spoken({}), "Hut, 1.1 km"],
  [spoken({}, { position: null }), "Hut, No GPS"],
  [spoken({ notes: "Key", unseen: true }), "New, Hut, 1.1 km, has notes"],
  [spoken({ notes: "Key", unseen: true }, { trashed: true }), "Hut, 1.1 km, in Trash, has notes"],
  [spoken({}, { trail }), "Hut, trail 2.4 km, start Nearby, end 2.2 km"],
  [spoken({}, { trail: { lengthM: 0 } }), "Hut, 1.1 km, has trail"],
  [spoken({}, { trail, position: null }), "Hut, No GPS, has trail"],
])("%s", (label, expected) => expect(label).toBe(expected));

test("the key changes only with a visible text", () => {
  const at = (latitude: number) =>
    distanceKey({ latitude, longitude: 8 }, here, undefined, context);
  // 0.0001° is only about 11 m, too little to change a text that shows some 11 km; 47.2 doubles
  // the distance.
  expect(at(47.1)).toBe(at(47.1001));
  expect(at(47.1)).not.toBe(at(47.2));
});

// A retention time also marks the pin as trashed. `expiresAt` no longer counts then: the end is 30
// days after the deletion at 7, or null without a deletion time.
test.each<[string, Partial<Pin & TrashedPin>, number | undefined, number | null]>([
  ["stays", {}, undefined, null],
  ["temporary", { expiresAt: 5 }, undefined, 5],
  ["in the trash", { expiresAt: 5, deletedAt: 7 }, 30 * DAY_MS, 7 + 30 * DAY_MS],
  ["in the trash, without a deletion time", { expiresAt: 5 }, 30 * DAY_MS, null],
])("end of a pin that is %s", (_, pin, retentionMs, expected) => {
  expect(expiryOf({ ...examplePin(), ...pin }, retentionMs !== undefined, retentionMs)).toBe(
    expected,
  );
});

// The pairs lie on both sides of the limits, 12 hours for temporary pins and 24 for trashed ones.
// A time already past still pulses.
test.each<[leftMs: number, trashed: boolean, label: string, pulsing: boolean]>([
  [11 * HOUR_MS, false, "11h left", true],
  [13 * HOUR_MS, false, "13h left", false],
  [23 * HOUR_MS, true, "23h left", true],
  [25 * HOUR_MS, true, "1d left", false],
  [-1, false, "Expires soon", true],
])("countdown with %i ms left", (leftMs, trashed, label, pulsing) => {
  // A fixed `now` keeps the result independent of the clock.
  expect(countdown(1e12 + leftMs, 1e12, trashed, i18n.t)).toEqual({ label, pulsing });
});
