import { angularDiff } from "@/geo/bearings";
import { nextReadout, type ReadoutState, STATE } from "./readout";

/** The phone is at rest if it turned less than this in a second. */
const STILL_DEG = 3;
/** A smaller turn since the last announcement isn't announced. */
const MIN_TURN_DEG = 10;

interface HeadingStep {
  readout: ReadoutState;
  /** To be announced: the phone is at rest, and the last announcement is out of date. */
  isDue: boolean;
}

/** Decides once a second whether a screen reader announces the heading. */
export function createHeadingVoice(): (
  headingDeg: number,
  lockedDeg: number | null,
) => HeadingStep {
  let readout: ReadoutState = STATE.UNLOCKED;
  let before: { headingDeg: number; lockedDeg: number | null } | null = null;
  let announced: { headingDeg: number; readout: ReadoutState } | null = null;
  return (headingDeg, lockedDeg) => {
    readout = nextReadout(readout, headingDeg, lockedDeg);
    const isStill = before !== null && angularDiff(before.headingDeg, headingDeg) < STILL_DEG;
    const isLockNew = announced !== null && before?.lockedDeg !== lockedDeg;
    // The button has announced the lock, and with it that the phone is on course.
    if (isLockNew && lockedDeg !== null)
      announced = { headingDeg: lockedDeg, readout: STATE.ON_COURSE };
    else if (isLockNew || announced === null) announced = { headingDeg, readout };
    const isDue =
      isStill &&
      (announced.readout !== readout ||
        angularDiff(announced.headingDeg, headingDeg) >= MIN_TURN_DEG);
    if (isDue) announced = { headingDeg, readout };
    before = { headingDeg, lockedDeg };
    return { readout, isDue };
  };
}
