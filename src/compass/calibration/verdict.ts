/** From 0 (unreliable) to 3 (high); null on devices that don't report it. */
export type Accuracy = number | null;

const WIN_ACCURACY = 2;

/** Near a magnet the accuracy is 0, whatever the sensor reports. */
export function shownAccuracy(reported: Accuracy, isNearMetal: boolean): Accuracy {
  return isNearMetal ? 0 : reported;
}

/** "covered": the phone was turned in all directions, but doesn't report whether that was enough. */
export type Verdict = "playing" | "nearMetal" | "keepGoing" | "covered" | "calibrated";

export function judge(isAllLit: boolean, accuracy: Accuracy, isNearMetal: boolean): Verdict {
  if (!isAllLit) return "playing";
  if (isNearMetal) return "nearMetal";
  if (accuracy === null) return "covered";
  return accuracy >= WIN_ACCURACY ? "calibrated" : "keepGoing";
}
