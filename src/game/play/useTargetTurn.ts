/*
 * Keeps the result arrow pointing at the target while the phone turns. Each accepted heading is
 * subtracted from the target's bearing, and the shorter turn is added to a running angle that a
 * spring then approaches. The angle isn't wrapped: from 350 to a direction of 10 it goes on to
 * 370, not back through 340 degrees.
 */
import { useRef } from "react";
import { type SharedValue, useSharedValue, withSpring } from "react-native-reanimated";
import { scoredBearing } from "@/game/bearings";
import { shorterTurn } from "@/geo/bearings";
import { shownLocation } from "@/location/shownLocation";
import type { GuessResult } from "./useLockIn";

const RESULT_ARROW_MIN_INTERVAL_MS = 60;
const TURN = { damping: 28, stiffness: 75, mass: 1 };

/** Bearing to a pin from the current position; for a country the bearing stored with the guess. */
function bearingNow({ guess, target }: GuessResult): number | null {
  if (target.round) return guess.actualBearing;
  const user = shownLocation();
  if (!user) return null;
  const { latitude, longitude } = target;
  return scoredBearing(target.model, user.latitude, user.longitude, latitude, longitude);
}

/** Turns the arrow to the target by the shorter way. */
export function useTargetTurn(): {
  turnDeg: SharedValue<number>;
  follow: (result: GuessResult, headingDeg: number) => void;
} {
  const turnDeg = useSharedValue(0);
  // The angle last aimed for, not the one the spring has reached. The infinite past lets the first
  // call through.
  const aimed = useRef({ deg: 0, atMs: -Infinity });

  function follow(result: GuessResult, headingDeg: number) {
    const nowMs = performance.now();
    if (nowMs - aimed.current.atMs < RESULT_ARROW_MIN_INTERVAL_MS) return;
    const bearingDeg = bearingNow(result);
    // Without a position the time stays unchanged too, so the next heading tries again at once.
    if (bearingDeg === null) return;
    const { deg } = aimed.current;
    const next = deg + shorterTurn(deg, bearingDeg - headingDeg);
    aimed.current = { deg: next, atMs: nowMs };
    turnDeg.set(withSpring(next, TURN));
  }
  return { turnDeg, follow };
}
