import { destinationPoint } from "@/geo/geodesy";
import { buildPathIndex } from "@/geo/trailPath";
import { projectOntoTrail } from "@/geo/trailProjection";

const POINTS = 5000;
const ROUNDS = 300;
/** A match near the last one looks at 129 of 4999 segments; the rest leaves room for noise. */
const LIMIT = 0.1;

/** Following a long trail: each fix is matched near the last match instead of searching it all. */
export default async function bench() {
  const trail = Array.from({ length: POINTS }, (_, i) => destinationPoint(47, 8, 90, i * 5));
  const pathIndex = buildPathIndex(trail);
  const position = destinationPoint(trail[2500]!.latitude, trail[2500]!.longitude, 0, 20);

  const timeMs = (hintIndex?: number) => {
    const start = performance.now();
    for (let i = 0; i < ROUNDS; i++) projectOntoTrail(trail, pathIndex, position, { hintIndex });
    return performance.now() - start;
  };
  timeMs();
  timeMs(2490);
  const searchedMs = timeMs();
  const hintedMs = timeMs(2490);
  return [
    {
      name: "match a fix near the last one on a 5000-point trail, against searching the trail",
      ratio: hintedMs / searchedMs,
      limit: LIMIT,
      note: `${((hintedMs / ROUNDS) * 1000).toFixed(1)} µs a fix`,
    },
  ];
}
