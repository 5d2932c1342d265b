import { normalizeDeg } from "@/geo/bearings";
import { DEG_PER_RAD, destinationPoint } from "@/geo/geodesy";
import type { Situation } from "./reading";

type Sensed = Pick<Situation, "user" | "accuracyM" | "attitude">;

/** Standard deviation of the position error in metres, and the share kept from sample to sample. */
const POSITION_NOISE = { deviation: 35, kept: 0.97 };
/** Standard deviation of the heading error in degrees; it changes over about 600 samples. */
const HEADING_NOISE = { deviation: 12, kept: Math.exp(-1 / 600) };
const MAX_HEADING_ACCURACY = 1;

function gaussian(random: () => number): number {
  // `1 - random()`, since `random()` may be 0.
  return Math.sqrt(-2 * Math.log(1 - random())) * Math.cos(2 * Math.PI * random());
}

/** Simulates the noisy sensors of a cheap phone, for developers. */
export function createBudgetDevice(random: () => number = Math.random) {
  let eastM = 0;
  let northM = 0;
  let headingNoiseDeg = 0;
  const nextNoise = (value: number, { deviation, kept }: typeof POSITION_NOISE) =>
    kept * value + deviation * Math.sqrt(1 - kept ** 2) * gaussian(random);

  return {
    /** Call with each position. */
    nextPosition(): void {
      eastM = nextNoise(eastM, POSITION_NOISE);
      northM = nextNoise(northM, POSITION_NOISE);
    },
    /** Call with each heading. Returns the noise in degrees. */
    nextHeading(): number {
      headingNoiseDeg = nextNoise(headingNoiseDeg, HEADING_NOISE);
      return headingNoiseDeg;
    },
    /** Adds the noise to measured values. */
    addNoise({ user, accuracyM, attitude }: Sensed): Sensed {
      const towardsDeg = normalizeDeg(Math.atan2(eastM, northM) * DEG_PER_RAD);
      return {
        user: destinationPoint(
          user.latitude,
          user.longitude,
          towardsDeg,
          Math.hypot(eastM, northM),
        ),
        accuracyM: Math.max(accuracyM ?? 0, POSITION_NOISE.deviation),
        attitude: attitude && {
          ...attitude,
          headingDeg: normalizeDeg(attitude.headingDeg + headingNoiseDeg),
          accuracy: Math.min(attitude.accuracy, MAX_HEADING_ACCURACY),
        },
      };
    },
  };
}
