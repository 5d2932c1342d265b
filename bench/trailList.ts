import { unitFormats } from "@/geo/unitFormats";
import { trailLengthM } from "@/geo/trail/trailPath";
import { examplePin } from "@/store/examplePin";
import { distanceKey, summarizeTrail } from "@/pins/list/distances";
import { listItems } from "@/pins/list/listItems";
import { itemOffsets, listMetrics } from "@/pins/list/metrics";
import { rowHeightOf, tallRowMetrics } from "@/pins/list/tallRows";
import type { Trail } from "@/store/types";
import { rowChart } from "@/trails/elevation/rowChart";
import { type Figure, quickestMs } from "./lib/figures.ts";

const TRAILS = 200;
const POINTS = 2000;
const RUNS = 9;
const STEPS = 99;
/** As many rows as the list draws at first. */
const DRAWN_ROWS = 12;

const units = unitFormats({
  system: "metric",
  elevationSystem: "metric",
  precise: false,
  language: "en",
});
const metrics = listMetrics(844, 1);
const tall = tallRowMetrics(metrics, { width: 390, windowHeight: 844, fontScale: 1 });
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

/** Nothing is known yet of new records. */
const asNew = () => walks.map((trail) => ({ ...trail, points: [...trail.points] }));

function open(all: readonly Trail[]): Record<string, Trail> {
  const trails = Object.fromEntries(all.map((trail) => [trail.pinId, trail]));
  const items = listItems({ pins, groups: [], language: "en", trails });
  itemOffsets(items, ({ id }) => rowHeightOf(trails[id], metrics, tall));
  for (const trail of all.slice(0, DRAWN_ROWS)) rowChart(trail);
  return trails;
}

/** What the user's next position sets off in the rows that are drawn. */
function step(trails: Record<string, Trail>, latitude: number): void {
  const context = { units, nearbyThresholdM: 50 };
  for (const pin of pins.slice(0, DRAWN_ROWS)) {
    const { ends } = summarizeTrail(trails[pin.id]!.points);
    distanceKey({ latitude, longitude: 8 }, pin, ends, context);
  }
}

export default async function bench(): Promise<Figure[]> {
  const [opened, measured] = quickestMs(
    RUNS,
    () => void open(asNew()),
    () => void asNew().map(({ points }) => trailLengthM(points)),
  );
  const trails = open(walks);
  let latitude = 47;
  const [stepMs] = quickestMs(STEPS, () => step(trails, (latitude += 1e-4)));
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
