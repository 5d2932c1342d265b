import { createContext, useContext } from "react";
import type { SharedValue, useAnimatedStyle } from "react-native-reanimated";

/** Animated values that all parts of the dial share. */
export interface Dial {
  /** Sensor heading in degrees from magnetic north, unwrapped: it goes on past 360 and below 0. */
  heading: SharedValue<number>;
  /** Added to `heading`, it gives the heading from the dial's north. */
  declinationOffset: SharedValue<number>;
  /** Keeps labels and chips of the turning ring upright; one style for all spares work per frame. */
  upright: ReturnType<typeof useAnimatedStyle>;
  /** Locked bearing from the dial's north, or null. */
  lockedBearing: SharedValue<number | null>;
  /** False for the first second of the tab's focus, in which the dial plays no haptics. */
  hapticsArmed: SharedValue<boolean>;
  /** Bearings of the pins on the dial, from its north, the nearest pin first. */
  pinBearings: SharedValue<readonly number[]>;
  /** Index in `pinBearings` of the pin that the phone points at; -1 for none. */
  activePinIndex: SharedValue<number>;
}

export const DialContext = createContext<Dial | null>(null);

export function useDial(): Dial {
  const dial = useContext(DialContext);
  if (!dial) throw new Error("useDial needs a DialContext above it");
  return dial;
}
