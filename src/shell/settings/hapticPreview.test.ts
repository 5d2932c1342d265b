/*
 * Checks with fake timers that the effects due within 300 ms have played, and that choosing "off"
 * afterwards leaves the remaining three scheduled.
 */
import { expect, test, vi } from "vitest";
import { played } from "@/platform/haptics/fake";
import { playHapticPreview } from "./hapticPreview";

test("a preview plays to its end, also after another choice", () => {
  vi.useFakeTimers();
  playHapticPreview("textured");
  vi.advanceTimersByTime(300);
  expect(played).toEqual(["softTick", "softTick", "effectClick"]);
  playHapticPreview("off");
  vi.runAllTimers();
  expect(played).toHaveLength(6);
  vi.useRealTimers();
});
