/*
 * Runs timed series of made-up taps through `isSecondTap`. The remembered tap is shared by all
 * cases, so their times rise from case to case, with gaps longer than the double-tap time.
 */
import type { GestureResponderEvent } from "react-native";
import { expect, test } from "vitest";
import { isSecondTap } from "./doubleTap";

test.each<[string, [atMs: number, x: number | undefined, counts: boolean, detail?: number][]]>([
  [
    "a double tap counts once, and a third tap again",
    [
      [1000, 50, true],
      [1150, 55, false],
      [1300, 50, true],
    ],
  ],
  [
    "quick taps on two controls both count",
    [
      [2000, 50, true],
      [2080, 120, true],
    ],
  ],
  [
    "in a browser, two single taps both count",
    [
      [2500, 50, true, 1],
      [2600, 50, true, 1],
      [2700, 50, false, 2],
    ],
  ],
  [
    "keys press without a position, and always count",
    [
      [3000, undefined, true],
      [3050, undefined, true],
    ],
  ],
])("%s", (_, taps) => {
  for (const [timeStamp, x, counts, detail] of taps) {
    // Without `x` there is no native event at all, so `isSecondTap` finds no position and returns
    // false.
    const nativeEvent = x && { pageX: x, pageY: x, detail };
    const event = { nativeEvent, timeStamp } as unknown as GestureResponderEvent;
    expect(isSecondTap(event)).toBe(!counts);
  }
});
