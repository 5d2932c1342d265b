import { expect, test, vi } from "vitest";
import { playHapticPreview } from "./hapticPreview";
import { played } from "@/platform/haptics/fake";

test("a profile is felt whichever is in force; another choice ends what is left of it", () => {
  vi.useFakeTimers();
  playHapticPreview("textured");
  vi.advanceTimersByTime(300);
  expect(played).toEqual(["softTick", "softTick", "effectClick"]);
  playHapticPreview("off");
  vi.runAllTimers();
  expect(played).toHaveLength(3);
  vi.useRealTimers();
});
