import { createContext, useContext } from "react";
import type { SharedValue, useAnimatedStyle } from "react-native-reanimated";

/** What moves with the hand, and what the instruments of the dial tell each other. */
export interface Dial {
  /**
   * Where the phone points, in degrees from the dial's north, with the user's trim. It goes on past
   * 360 or below 0, so that nothing spins back at north.
   */
  heading: SharedValue<number>;
  /** Turns what lies on the turning ring and must be read upright again; any number may wear it. */
  upright: ReturnType<typeof useAnimatedStyle>;
  /** The bearing that the user wants to hold, from the dial's north; null without one. */
  lockedBearing: SharedValue<number | null>;
  /** False for a moment after the tab has opened: headings that come then are no turn of the hand. */
  hapticsArmed: SharedValue<boolean>;
  /** Of the pins on the dial, from its north, the nearest pin first. */
  pinBearings: SharedValue<readonly number[]>;
  /** The pin that the phone points at, as an index in `pinBearings`; -1 for none. */
  activePinIndex: SharedValue<number>;
}

export const DialContext = createContext<Dial | null>(null);

export function useDial(): Dial {
  const dial = useContext(DialContext);
  if (!dial) throw new Error("There is no dial outside the compass");
  return dial;
}
