/*
 * Checks which colour a fade takes, the given one first, then the surface, then the background,
 * and that anything but six hex digits yields null.
 */
import { expect, test } from "vitest";
import { fadeColor } from "./fadeColor";

test.each([
  [undefined, "#101010", "#000000", "#101010"],
  [undefined, "transparent", "#0a0a0a", "#0a0a0a"],
  [undefined, "transparent", "transparent", null],
  ["#AbCdEf", "#101010", "#000000", "#AbCdEf"],
  ["#fff", "#101010", "#000000", null],
  ["rgba(0,0,0,1)", "#101010", "#000000", null],
])(
  "the fade with colour %s over surface %s and background %s is %s",
  (given, surface, bg, color) => {
    expect(fadeColor(given, surface, bg)).toBe(color);
  },
);
