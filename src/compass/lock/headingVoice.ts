import { normalizeDeg, signedAngularDelta } from "@/geo/bearings";
import { nextReadout, type ReadoutState, STATE } from "./readout";

/** The phone is at rest if it turned less than this in a second. */
const STILL_DEG = 3;
/** A smaller turn since the last announcement isn't announced. */
const NEWS_DEG = 10;

interface Heard {
  readout: ReadoutState;
  /** To be announced: the phone is at rest, and the last announcement is out of date. */
  isNews: boolean;
}

const awayDeg = (a: number, b: number) =>
  Math.abs(signedAngularDelta(normalizeDeg(a), normalizeDeg(b)));

/** Decides once a second whether a screen reader announces the heading. */
export function createHeadingVoice(): (headingDeg: number, lockedDeg: number | null) => Heard {
  let readout: ReadoutState = STATE.UNLOCKED;
  let before: { headingDeg: number; lockedDeg: number | null } | null = null;
  let said: { headingDeg: number; readout: ReadoutState } | null = null;
  return (headingDeg, lockedDeg) => {
    readout = nextReadout(readout, headingDeg, lockedDeg);
    const isStill = before !== null && awayDeg(before.headingDeg, headingDeg) < STILL_DEG;
    const isLockNew = said !== null && before?.lockedDeg !== lockedDeg;
    // The button has announced the lock, and with it that the phone is on course.
    if (isLockNew && lockedDeg !== null) said = { headingDeg: lockedDeg, readout: STATE.ON_COURSE };
    else if (isLockNew || said === null) said = { headingDeg, readout };
    const isNews =
      isStill && (said.readout !== readout || awayDeg(said.headingDeg, headingDeg) >= NEWS_DEG);
    if (isNews) said = { headingDeg, readout };
    before = { headingDeg, lockedDeg };
    return { readout, isNews };
  };
}
