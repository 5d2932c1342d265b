/*
 * Checks which library call each kind of effect leads to, and that a failing one stays silent.
 * Both libraries are replaced by mocks that write their calls to one shared list.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { fireHaptic } from "./index.ts";
import type { HapticEffect } from "./types";

const calls = vi.hoisted((): unknown[][] => []);
/**
 * Makes a mock that records its name and arguments: `notes("impact")` called with "soft" adds
 * `["impact", "soft"]`.
 */
const notes = vi.hoisted(
  () =>
    (name: string) =>
    async (...given: unknown[]) =>
      void calls.push([name, ...given]),
);

vi.mock("expo-haptics", () => ({
  ImpactFeedbackStyle: { Light: "light", Soft: "soft", Medium: "m", Heavy: "h", Rigid: "r" },
  NotificationFeedbackType: { Success: "success", Warning: "warning", Error: "error" },
  impactAsync: notes("impact"),
  notificationAsync: notes("notification"),
  selectionAsync: notes("selection"),
}));
vi.mock("react-native-haptic-feedback", () => ({
  trigger: (effect: string, options: object) => {
    // Throws at once instead of returning a rejected promise, the harder case for `fireHaptic`.
    if (effect === "reject") throw new Error("no motor");
    calls.push(["trigger", effect, options]);
  },
}));

// Empties the list in place, because the mocks hold on to this same array.
beforeEach(() => void calls.splice(0));

const AT_ANY_RATE = { enableVibrateFallback: true, ignoreAndroidSystemSettings: true };

test.each<[HapticEffect, unknown[]]>([
  ["soft", ["impact", "soft"]],
  ["selection", ["selection"]],
  ["warning", ["notification", "warning"]],
  ["softTick", ["trigger", "soft", AT_ANY_RATE]],
  ["keyboardTap", ["trigger", "keyboardTap", AT_ANY_RATE]],
])("%s is played through its own channel", (effect, expected) => {
  fireHaptic(effect);
  // No waiting is needed: `play` reaches the library call before `fireHaptic` returns.
  expect(calls).toEqual([expected]);
});

test("an effect that the phone can't play is ignored", async () => {
  expect(() => fireHaptic("reject")).not.toThrow();
  // An unhandled rejection would fail the run.
  await new Promise((resolve) => setTimeout(resolve));
  expect(calls).toEqual([]);
});
