import type { GestureResponderEvent } from "react-native";

const DOUBLE_TAP_MS = 300;
/** How far apart the two taps of a double tap can be. */
const SLOP_PX = 24;

/** The `nativeEvent` of a press, which is a DOM event in browsers. */
interface NativePress {
  pageX?: number;
  pageY?: number;
  pointerType?: string;
  /** Click count of a mouse event: 2 for a double click. Unreliable for touches. */
  detail?: number;
}

interface Press {
  x: number;
  y: number;
  timeStamp: number;
  /** The pressed view; null after `ignoreSecondTap`. */
  control: unknown;
}

let last: Press = { x: 0, y: 0, timeStamp: -Infinity, control: null };

/**
 * Whether this press is the second tap of a double tap and hits another control than the first one:
 * something that the first tap has opened, or uncovered. Quick presses of the same control all
 * count, unless its handler calls `ignoreSecondTap`.
 */
export function isSecondTap({ nativeEvent, timeStamp, currentTarget }: GestureResponderEvent) {
  // A key press has no position; in a browser it comes without a native event.
  const { pageX: x, pageY: y, pointerType, detail }: NativePress = nativeEvent ?? {};
  if (!x || !y) return false;
  const clicks = pointerType === "mouse" ? detail : undefined;
  const isNear = clicks !== 1 && Math.hypot(x - last.x, y - last.y) <= SLOP_PX;
  // The event's own time: a busy app may handle it much later. For a mouse, the system's settings say how slow a
  // double click can be.
  const isQuick = clicks === 2 || timeStamp - last.timeStamp < DOUBLE_TAP_MS;
  const isDoubleTap = isNear && isQuick;
  if (isDoubleTap && currentTarget !== last.control) return true;
  last = { x, y, timeStamp, control: currentTarget };
  return false;
}

/**
 * To be called by a press that opens, closes or creates something while its control stays in place.
 * The second tap of a double tap then doesn't do it again.
 */
export function ignoreSecondTap(): void {
  last.control = null;
}
