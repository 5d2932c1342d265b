import type { GestureResponderEvent } from "react-native";

const DOUBLE_TAP_MS = 300;
/** How far apart the two taps of a double tap can be. */
const SLOP_PX = 24;

interface NativePress {
  pageX?: number;
  pageY?: number;
  /** Browsers count the taps of a double tap: 1 for the first. */
  detail?: number;
}

let last = { x: 0, y: 0, timeStamp: -Infinity };

/**
 * Whether this press is the second tap of a double tap. That one must not count: it would press the
 * same control again, or whatever the first tap has put in its place.
 */
export function isSecondTap(event: GestureResponderEvent): boolean {
  // A key press has no position; in a browser it comes as the DOM's own event.
  const { pageX: x, pageY: y, detail }: NativePress = event.nativeEvent ?? {};
  if (!x || !y) return false;
  const { timeStamp } = event;
  const isNear = detail !== 1 && Math.hypot(x - last.x, y - last.y) <= SLOP_PX;
  // The event's own time: a busy app may handle it much later.
  if (isNear && timeStamp - last.timeStamp < DOUBLE_TAP_MS) return true;
  last = { x, y, timeStamp };
  return false;
}
