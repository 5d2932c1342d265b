import { normalizeDeg } from "@/geo/bearings";
import { DEG_PER_RAD, destinationPoint } from "@/geo/geodesy";
import type { Situation } from "./reading";

type Sensed = Pick<Situation, "user" | "accuracyM" | "attitude">;

/** The usual error of a single-frequency receiver between houses, and the share kept per sample. */
const DRIFT = { deviation: 35, kept: 0.97 };
/** The usual error of a weak compass; it changes over some 600 samples. */
const SWAY = { deviation: 12, kept: Math.exp(-1 / 600) };
const BEST_ROTATION_ACCURACY = 1;

function gaussian(random: () => number): number {
  // The logarithm of 0 is infinite.
  return Math.sqrt(-2 * Math.log(1 - random())) * Math.cos(2 * Math.PI * random());
}

/** For developers: simulates the sensors of a cheap phone by noise that changes slowly. */
export function createBudgetDevice(random: () => number = Math.random) {
  let eastM = 0;
  let northM = 0;
  let swayDeg = 0;
  const wander = (value: number, { deviation, kept }: typeof DRIFT) =>
    kept * value + deviation * Math.sqrt(1 - kept ** 2) * gaussian(random);

  return {
    /** To be called with each position. */
    drift(): void {
      eastM = wander(eastM, DRIFT);
      northM = wander(northM, DRIFT);
    },
    /** To be called with each heading; returns its error. */
    sway(): number {
      swayDeg = wander(swayDeg, SWAY);
      return swayDeg;
    },
    /** Adds the noise to what a good phone has measured. */
    perceive({ user, accuracyM, attitude }: Sensed): Sensed {
      const towardsDeg = normalizeDeg(Math.atan2(eastM, northM) * DEG_PER_RAD);
      return {
        user: destinationPoint(
          user.latitude,
          user.longitude,
          towardsDeg,
          Math.hypot(eastM, northM),
        ),
        accuracyM: Math.max(accuracyM ?? 0, DRIFT.deviation),
        attitude: attitude && {
          ...attitude,
          headingDeg: normalizeDeg(attitude.headingDeg + swayDeg),
          accuracy: Math.min(attitude.accuracy, BEST_ROTATION_ACCURACY),
        },
      };
    },
  };
}
