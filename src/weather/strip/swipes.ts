import { createContext } from "react";
import type { SharedValue } from "react-native-reanimated";

export interface Swipe {
  /** The strip that is swiped. */
  stripId: string;
  /** Time at the strip's left edge. */
  leftEdgeAt: number;
}

/** The current swipe of one strip, which the sheet's other strips follow. */
export const SwipeContext = createContext<SharedValue<Swipe | null> | null>(null);
