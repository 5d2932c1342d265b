import { useRef } from "react";
import type { GestureResponderEvent } from "react-native";

/** Only the first finger counts: Android reports a move of two fingers as two events. */
const firstFinger = ({ nativeEvent }: GestureResponderEvent) =>
  nativeEvent.changedTouches[0] ?? nativeEvent;

/**
 * How far a touch is from the left edge of the view that responds to it, also outside the view.
 * `locationX` can't tell: Android measures it from whichever view is under the finger.
 */
export function useTouchX() {
  const viewX = useRef(0);
  return {
    /** To be called by `onResponderGrant`, when the finger is still on the view. */
    startTouch(event: GestureResponderEvent): void {
      const { pageX, locationX } = firstFinger(event);
      viewX.current = pageX - locationX;
    },
    touchX: (event: GestureResponderEvent) => firstFinger(event).pageX - viewX.current,
  };
}
