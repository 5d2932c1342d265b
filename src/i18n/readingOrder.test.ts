/*
 * Tests the invisible marks that keep numbers, units and names in place in mixed-direction texts.
 * A helper draws the marks as visible signs, so that expected results can be read.
 */
import { expect, test } from "vitest";
import { isolateLtrValue, addDirectionMarks, markRtl } from "./readingOrder";

/** Shows the invisible marks: "→[" and "*[" start an isolate, "]" ends it, "←" is a right-to-left mark. */
const drawn = (text: string) =>
  text
    .replaceAll("\u2066", "→[")
    .replaceAll("\u2068", "*[")
    .replaceAll("\u2069", "]")
    .replaceAll("\u200F", "←");

// In "Cleo 2 · 50 د" the Latin part is isolated whole, while the bare 50 needs no isolate.
test.each([
  ["الدقة ±5 م", "الدقة →[±5] م"],
  ["عند −10°.", "عند →[−10°]."],
  ["الرطوبة 72%", "الرطوبة →[72%]"],
  ["1.5 كم، 7:41 م", "1.5 كم، 7:41 م"],
  ["Cleo 2 · 50 د", "←→[Cleo 2] · 50 د"],
  ["· 3", "←· →[3]"],
  [" · 5 km", " · →[5 km]"],
])("signs stay with their number, parts run from right to left: %s", (text, ordered) => {
  expect(drawn(addDirectionMarks(text))).toBe(ordered);
});

test("Latin texts are left as they are", () => {
  for (const text of ["48.20850, 16.37210", "Streets · © GeoNames", "Wien 2026", "−10°", ""])
    expect(addDirectionMarks(text)).toBe(text);
});

test("an inserted Latin name changes neither the direction of the text nor its own brackets", () => {
  expect(drawn(markRtl(`${isolateLtrValue("Bob (2)")} في الطريق`))).toBe("←*[Bob (2)] في الطريق");
  expect(drawn(isolateLtrValue("48.2, 16.3"))).toBe("*[48.2, 16.3]");
  // None of these has a Latin letter, and "0.3 كم" is already right-to-left, so no isolate is
  // added.
  for (const plain of ["سيارة", "0.3 كم", "12", "\u0000"])
    expect(isolateLtrValue(plain)).toBe(plain);
});
