import { normalizeDeg, signedAngularDelta } from "@/geo/bearings";
import { nextReadout, type ReadoutState, STATE } from "./readout";

/** A hand that holds the phone still moves it less than this from one listening to the next. */
const STILL_DEG = 3;
/** Who has turned less has heard as much. */
const NEWS_DEG = 10;

interface Heard {
  readout: ReadoutState;
  /** The hand has come to rest, and what it was told before no longer holds. */
  isNews: boolean;
}

const awayDeg = (a: number, b: number) =>
  Math.abs(signedAngularDelta(normalizeDeg(a), normalizeDeg(b)));

/** Decides what is said of a heading that is listened to once a second: where it settles. */
export function createHeadingVoice(): (headingDeg: number, lockedDeg: number | null) => Heard {
  let readout: ReadoutState = STATE.UNLOCKED;
  let before: { headingDeg: number; lockedDeg: number | null } | null = null;
  let said: { headingDeg: number; readout: ReadoutState } | null = null;
  return (headingDeg, lockedDeg) => {
    readout = nextReadout(readout, headingDeg, lockedDeg);
    const isStill = before !== null && awayDeg(before.headingDeg, headingDeg) < STILL_DEG;
    const isLockNew = said !== null && before?.lockedDeg !== lockedDeg;
    // The lock speaks for itself: whoever sets it is on course, and may have turned since.
    if (isLockNew && lockedDeg !== null) said = { headingDeg: lockedDeg, readout: STATE.ON_COURSE };
    else if (isLockNew || said === null) said = { headingDeg, readout };
    const isNews =
      isStill && (said.readout !== readout || awayDeg(said.headingDeg, headingDeg) >= NEWS_DEG);
    if (isNews) said = { headingDeg, readout };
    before = { headingDeg, lockedDeg };
    return { readout, isNews };
  };
}
