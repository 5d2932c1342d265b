import { expect, test } from "vitest";
import { filling, inReadingOrder, ledFromRight } from "./readingOrder";

/** With the invisible signs drawn: "→[" and "*[" begin a piece, "]" ends it, "←" leads a line. */
const drawn = (text: string) =>
  text
    .replaceAll("\u2066", "→[")
    .replaceAll("\u2068", "*[")
    .replaceAll("\u2069", "]")
    .replaceAll("\u200F", "←");

test.each([
  ["الدقة ±5 م", "الدقة →[±5] م"],
  ["عند −10°.", "عند →[−10°]."],
  ["الرطوبة 72%", "الرطوبة →[72%]"],
  ["1.5 كم، 7:41 م", "1.5 كم، 7:41 م"],
  ["Cleo 2 · 50 د", "←→[Cleo 2] · 50 د"],
  ["· 3", "←· →[3]"],
  [" · 5 km", " · →[5 km]"],
])("signs stay at their number, and parts follow one another: %s", (text, ordered) => {
  expect(drawn(inReadingOrder(text))).toBe(ordered);
});

test("what is foreign altogether is left alone", () => {
  for (const text of ["48.20850, 16.37210", "Streets · © GeoNames", "Wien 2026", "−10°", ""])
    expect(inReadingOrder(text)).toBe(text);
});

test("a foreign name in a gap neither turns the text round nor its own brackets", () => {
  expect(drawn(ledFromRight(`${filling("Bob (2)")} في الطريق`))).toBe("←*[Bob (2)] في الطريق");
  expect(drawn(filling("48.2, 16.3"))).toBe("*[48.2, 16.3]");
  for (const plain of ["سيارة", "0.3 كم", "12", "\u0000"]) expect(filling(plain)).toBe(plain);
});
