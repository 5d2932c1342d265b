/*
 * Simulates presses on a clock that runs on through all tests, because `isSecondTap` keeps the
 * last counted press in module state. Each test therefore starts with a pause of 1000 ms, well
 * over the 300 ms of a double tap, so that earlier presses have no effect.
 */
import type { GestureResponderEvent } from "react-native";
import { expect, test } from "vitest";
import { ignoreSecondTap, isSecondTap } from "./doubleTap";

let now = 0;

/** Presses a control after a pause; returns whether the press counts. */
function press(afterMs: number, control: string, place: object | null = { pageX: 50, pageY: 50 }) {
  now += afterMs;
  const event = { nativeEvent: place, timeStamp: now, currentTarget: control };
  return !isSecondTap(event as unknown as GestureResponderEvent);
}

test("quick presses of one control all count", () => {
  const counted = [1000, 90, 90, 90].map((afterMs) => press(afterMs, "Remove point"));
  expect(counted).toEqual([true, true, true, true]);
});

test("a double tap doesn't press what its first tap has brought up", () => {
  expect(press(1000, "Open")).toBe(true);
  expect(press(150, "Delete")).toBe(false);
  // The ignored press wasn't stored, so the time runs from "Open": 150 + 200 = 350 ms, over the
  // limit.
  expect(press(200, "Delete")).toBe(true);
});

test("a slow double click of a mouse doesn't press what its first click has brought up", () => {
  const click = { pageX: 50, pageY: 50, pointerType: "mouse" };
  expect(press(1000, "Open", { ...click, detail: 1 })).toBe(true);
  // 450 ms is too long for a tap, but a click count of 2 is quick at any interval.
  expect(press(450, "Delete", { ...click, detail: 2 })).toBe(false);
});

test("a double tap opens, closes or creates something once", () => {
  expect(press(1000, "Actions")).toBe(true);
  ignoreSecondTap();
  expect(press(150, "Actions")).toBe(false);
  expect(press(200, "Actions")).toBe(true);
});

test.each([
  ["another place", { pageX: 120, pageY: 50 }],
  ["a single click of a mouse", { pageX: 50, pageY: 50, pointerType: "mouse", detail: 1 }],
  ["a key", null],
])("%s is no second tap", (_, place) => {
  press(1000, "Open");
  expect(press(80, "Delete", place)).toBe(true);
});
