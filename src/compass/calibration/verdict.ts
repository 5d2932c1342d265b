/** From 0, poor, to 3, high; null on a device that doesn't tell how good its compass is. */
export type Accuracy = number | null;

const WIN_ACCURACY = 2;

/** Next to a magnet no compass is good, whatever it says of itself. */
export function shownAccuracy(told: Accuracy, isNearMetal: boolean): Accuracy {
  return isNearMetal ? 0 : told;
}

/** How the game stands. It is won only when the sensor itself says that it is good again. */
export type Verdict = "playing" | "nearMetal" | "keepGoing" | "covered" | "calibrated";

export function judge(isAllLit: boolean, accuracy: Accuracy, isNearMetal: boolean): Verdict {
  if (!isAllLit) return "playing";
  if (isNearMetal) return "nearMetal";
  if (accuracy === null) return "covered";
  return accuracy >= WIN_ACCURACY ? "calibrated" : "keepGoing";
}
