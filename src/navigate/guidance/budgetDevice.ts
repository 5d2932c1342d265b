import { normalizeDeg } from "@/geo/bearings";
import { DEG_PER_RAD, destinationPoint } from "@/geo/geodesy";
import type { Situation } from "./reading";

/** The usual error of a position from one frequency between houses, and how much of it stays. */
const DRIFT = { deviation: 35, kept: 0.97 };
/** The usual error of a weak compass; it wanders over some 600 samples. */
const SWAY = { deviation: 12, kept: Math.exp(-1 / 600) };
const BEST_ROTATION_ACCURACY = 1;

function gaussian(random: () => number): number {
  // Not 0, whose logarithm is endless.
  return Math.sqrt(-2 * Math.log(1 - random())) * Math.cos(2 * Math.PI * random());
}

/** For developers: the sensors of a cheap phone, made from those of a good one. */
export function createBudgetDevice(random: () => number = Math.random) {
  let eastM = 0;
  let northM = 0;
  let swayDeg = 0;
  const wander = (value: number, { deviation, kept }: typeof DRIFT) =>
    kept * value + deviation * Math.sqrt(1 - kept ** 2) * gaussian(random);

  return {
    /** With each position. */
    drift(): void {
      eastM = wander(eastM, DRIFT);
      northM = wander(northM, DRIFT);
    },
    /** With each heading; returns by how much it is off. */
    sway(): number {
      swayDeg = wander(swayDeg, SWAY);
      return swayDeg;
    },
    /** The same moment, as the cheap phone has it. */
    perceive({ user, accuracyM, attitude, ...rest }: Situation): Situation {
      const towardsDeg = normalizeDeg(Math.atan2(eastM, northM) * DEG_PER_RAD);
      return {
        ...rest,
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
