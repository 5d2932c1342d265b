/*
 * Times the calculations for opening a list of 200 recorded trails, and those for a step of the
 * user while it is open. Opening derives maps by pin from the trails, then the items and their
 * offsets; a step uses these maps again and makes new distance keys for the first rows. The time
 * for opening is divided by that for measuring the trails' lengths, so that it depends less on the
 * machine.
 */
import { trailLengthM } from "@/geo/trail/trailPath";
import { unitFormats } from "@/geo/unitFormats";
import { i18n } from "@/i18n";
import { distanceKey } from "@/pins/list/distances";
import { listItems } from "@/pins/list/listItems";
import { itemOffsets, listMetrics } from "@/pins/list/metrics";
import { tallRowHeight, tallRowMetrics } from "@/pins/list/tallRows";
import { trailMaps } from "@/pins/list/trailMaps";
import { examplePin } from "@/store/examplePin";
import type { Trail } from "@/store/types";
import { type Figure, quickestMs } from "./lib/figures.ts";

const TRAILS = 200;
const POINTS = 2000;
const RUNS = 9;
const STEPS = 99;
/** Number of rows that the list renders at first. */
const DRAWN_ROWS = 12;

const units = unitFormats({
  system: "metric",
  elevationSystem: "metric",
  precise: false,
  language: "en",
});
const metrics = listMetrics(844, 1);
const tall = tallRowMetrics(metrics, { width: 390, windowHeight: 844, fontScale: 1 });
/**
 * The ids match the pinId of the walk with the same index, which is how a row finds its trail.
 */
const pins = Array.from({ length: TRAILS }, (_, index) => examplePin({ id: `p${index}` }));

function walk(index: number): Trail {
  const points = Array.from({ length: POINTS }, (_, at) => ({
    latitude: 47 + at / 20_000,
    longitude: 8 + index / 100 + Math.sin(at / 90) / 500,
    t: at * 7000,
    accuracy: 5,
  }));
  const lengthM = trailLengthM(points);
  const altitudesM = Array.from({ length: 200 }, (_, at) => 800 + 200 * Math.sin(at / 15));
  // 200 altitudes have 199 gaps between them: a trail of 11,940 m gets one every 60 m. Another
  // number of altitudes needs another divisor.
  const profile = { spacingM: lengthM / 199, lengthM, provider: "", fetchedAt: 0 };
  return {
    pinId: `p${index}`,
    points,
    startedAt: 0,
    endedAt: POINTS * 7000,
    intervalM: 3,
    elevation: { ...profile, altitudesM },
  };
}
const walks = pins.map((_, index) => walk(index));

/** New objects, for which nothing is cached. */
const asNew = () => walks.map((trail) => ({ ...trail, points: [...trail.points] }));

function open(all: readonly Trail[]) {
  const maps = trailMaps(Object.fromEntries(all.map((trail) => [trail.pinId, trail])));
  const { trailElevationByPin } = maps;
  const content = { pins, groups: [], language: "en", t: i18n.t, trailTotals: true };
  const items = listItems({ ...content, ...maps });
  // Row heights depend on the elevation, so the offsets need it for all items, not just the drawn
  // ones. The result is dropped, as only the time counts.
  itemOffsets(items, ({ id }) => tallRowHeight(trailElevationByPin.get(id), tall));
  // Reads the terrain of just the first 12 trails, and only where the elevation is a chart. The
  // value isn't used.
  for (const { pinId } of all.slice(0, DRAWN_ROWS)) {
    const elevation = trailElevationByPin.get(pinId);
    if (elevation?.kind === "chart") void elevation.terrain;
  }
  return maps;
}

/** The calculations of the rendered rows after a new position. */
function step({ trailEndpointsByPin }: ReturnType<typeof open>, latitude: number): void {
  const context = { units, nearbyThresholdM: 50 };
  for (const pin of pins.slice(0, DRAWN_ROWS)) {
    distanceKey({ latitude, longitude: 8 }, pin, trailEndpointsByPin.get(pin.id), context);
  }
}

export default async function bench(): Promise<Figure[]> {
  // Both tasks copy the walks first, so the copying is part of both times. Without new objects,
  // results cached in an earlier run could make a later one look quicker.
  const [opened, measured] = quickestMs(
    RUNS,
    () => void open(asNew()),
    () => void asNew().map(({ points }) => trailLengthM(points)),
  );
  // Opened once, outside the timing, so that the steps below measure only what a new position
  // costs.
  const maps = open(walks);
  let latitude = 47;
  // Each run is about 11 m further north, so no position comes twice.
  const [stepMs] = quickestMs(STEPS, () => step(maps, (latitude += 1e-4)));
  return [
    {
      name: `opening the list of ${TRAILS} trails, against measuring them`,
      value: opened / measured,
      goal: 2,
      note: `${opened.toFixed(0)} ms for ${POINTS} points each`,
    },
    { name: "a step with that list open", value: stepMs, unit: "ms", goal: 1 },
  ];
}
