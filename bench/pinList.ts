/*
 * Times what the pin list calculates when the user moves, as a multiple of the time for sorting
 * the names alone. Each step sorts the pins, arranges them as items under their groups, makes
 * distance keys for the drawn rows and finds the offsets of all items. Nothing is rendered.
 */
import type { LatLng } from "@/geo/types";
import { unitFormats } from "@/geo/unitFormats";
import { i18n } from "@/i18n";
import { sortPins } from "@/pins/home/arrangePins";
import { distanceKey } from "@/pins/list/distances";
import { listItems } from "@/pins/list/listItems";
import { itemOffsets, listMetrics } from "@/pins/list/metrics";
import { examplePin } from "@/store/examplePin";
import type { PinSortMode } from "@/store/types";
import { type Figure, quickestMs } from "./lib/figures.ts";

const PINS = 2000;
const STEPS = 100;
/** Number of rows that the list renders. */
const DRAWN_ROWS = 40;

const groups = ["Huts", "Cars"].map((name, index) => ({
  id: `g${index}`,
  name,
  color: "red",
  createdAt: 0,
  collapsed: false,
}));
/**
 * 7919 and 2,000 share no factor, so each name occurs once, but out of order: Pin 0, Pin 1919, Pin
 * 1838. Every third pin has the group id g2, which is not among the groups.
 */
const pins = Array.from({ length: PINS }, (_, index) =>
  examplePin({
    name: `Pin ${(index * 7919) % PINS}`,
    latitude: 47 + ((index * 31) % 997) / 500,
    longitude: 8 + ((index * 17) % 991) / 500,
    groupId: `g${index % 3}`,
    favorite: index % 10 === 0,
  }),
);
const units = unitFormats({
  system: "metric",
  elevationSystem: "metric",
  precise: false,
  language: "en",
});
const metrics = listMetrics(844, 1);

/** The list's calculations after a new position, without rendering. */
function takeStep(mode: PinSortMode, at: LatLng): number {
  const sorted = sortPins(pins, mode, at, "en");
  const items = listItems({ pins: sorted, groups, language: "en", t: i18n.t });
  // Headers count among the drawn rows, but have no distance and give an empty text.
  const keys = items
    .slice(0, DRAWN_ROWS)
    .map((item) => (item.kind === "pin" ? distanceKey(at, item.pin, undefined, { units }) : ""));
  return (
    itemOffsets(items, ({ kind }) => (kind === "pin" ? metrics.rowHeight : metrics.headerHeight))
      .length + keys.length
  );
}

/** Reference: sorting the pins by name. */
function sortNames(): void {
  // Created within the timed task, so its setup is part of the reference.
  const { compare } = new Intl.Collator("en");
  pins.map(({ name }) => name).sort(compare);
}

export default async function bench(): Promise<Figure[]> {
  return (["nearby", "name"] as const).map((mode) => {
    // Each call moves about 11 m north, so that no step can reuse results for an earlier position.
    let latitude = 47;
    const step = () => takeStep(mode, { latitude: (latitude += 1e-4), longitude: 8 });
    const [ms, plainMs] = quickestMs(STEPS, step, sortNames);
    return {
      name: `a step among 2,000 pins sorted by "${mode}", against sorting their names`,
      value: ms / plainMs,
      goal: 3,
      note: `${ms.toFixed(1)} ms`,
    };
  });
}
