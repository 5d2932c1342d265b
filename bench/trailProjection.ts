import { destinationPoint } from "@/geo/geodesy";
import { buildPathIndex } from "@/geo/trailPath";
import { projectOntoTrail } from "@/geo/trailProjection";
import { type Figure, quickestMs } from "./lib/figures.ts";

const POINTS = 5000;
const ROUNDS = 300;
/** A match near the last one looks at 129 of 4999 segments; the rest leaves room for noise. */
const LIMIT = 0.1;

/** Following a long trail: each fix is matched near the last match instead of searching it all. */
export default async function bench(): Promise<Figure[]> {
  const trail = Array.from({ length: POINTS }, (_, i) => destinationPoint(47, 8, 90, i * 5));
  const pathIndex = buildPathIndex(trail);
  const position = destinationPoint(trail[2500]!.latitude, trail[2500]!.longitude, 0, 20);

  const [hintedMs, searchedMs] = quickestMs(
    ROUNDS,
    () => projectOntoTrail(trail, pathIndex, position, { hintIndex: 2490 }),
    () => projectOntoTrail(trail, pathIndex, position),
  );
  return [
    {
      name: "match a fix near the last one on a 5000-point trail, against searching the trail",
      ratio: hintedMs / searchedMs,
      limit: LIMIT,
      note: `${(hintedMs * 1000).toFixed(1)} µs a fix`,
    },
  ];
}
