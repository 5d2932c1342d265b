import { destinationPoint, distanceBetween } from "@/geo/geodesy";
import { projectOntoTrail } from "@/geo/trail/trailMatching";
import { buildPathIndex } from "@/geo/trail/trailPath";
import { type Figure, quickestMs } from "./lib/figures.ts";

const POINTS = 5000;
const ROUNDS = 300;
/** A match skips distant parts of the trail; the goal has a margin for noise. */
const GOAL = 0.2;

/** Matches fixes against a long trail, compared with a search through all of its points. */
export default async function bench(): Promise<Figure[]> {
  const points = Array.from({ length: POINTS }, (_, i) => destinationPoint(47, 8, 90, i * 5));
  const pathIndex = buildPathIndex(points);
  const near = ({ latitude, longitude }: (typeof points)[number]) =>
    destinationPoint(latitude, longitude, 0, 20);
  const previous = projectOntoTrail(points, pathIndex, near(points[2490]!));
  const position = near(points[2500]!);

  const [matchedMs, plainMs] = quickestMs(
    ROUNDS,
    () => projectOntoTrail(points, pathIndex, position, { previous }),
    () => Math.min(...points.map((point) => distanceBetween(position, point))),
  );
  return [
    {
      name: "match a fix on a 5000-point trail, against measuring to each of its points",
      value: matchedMs / plainMs,
      goal: GOAL,
      note: `${(matchedMs * 1000).toFixed(1)} µs a fix`,
    },
  ];
}
