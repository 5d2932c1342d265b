import { getCandidates } from "@/game/countries/catalogue";
import { type Figure, quickestMs } from "./lib/figures.ts";

const ROUNDS = 200;
/** A phone takes eight times as long, and should stay within one frame of 16 ms. */
const GOAL_MS = 2;

/** The search for countries that can be drawn at a position, repeated whenever the user moves. */
export default async function bench(): Promise<Figure[]> {
  const vienna = [48.2085, 16.3721] as const;
  const [globeMs, flatMs] = quickestMs(
    ROUNDS,
    () => getCandidates(...vienna),
    () => getCandidates(...vienna, [], "flat"),
  );
  return [
    {
      name: "search all countries for those that can be drawn",
      value: Math.max(globeMs, flatMs),
      unit: "ms",
      goal: GOAL_MS,
    },
  ];
}
