/*
 * Checks the phone version against a mocked native module: a radius it reports, even 0, passes
 * through as measured, while null or a rejection gives the estimate of 24.
 */
import { expect, test, vi } from "vitest";
import { getDisplayCornerRadius } from "./index.ts";

/**
 * Hoisted, because the `vi.mock` factory runs before this module's own code and needs it.
 */
const getCornerRadius = vi.hoisted(() => vi.fn<() => Promise<number | null>>());
vi.mock("expo", () => ({ requireOptionalNativeModule: () => ({ getCornerRadius }) }));

test.each([
  ["rounded corners", async () => 38.5, { radius: 38.5, measured: true }],
  ["square corners", async () => 0, { radius: 0, measured: true }],
  ["an old Android version", async () => null, { radius: 24, measured: false }],
  ["a failure", () => Promise.reject(new Error("no window")), { radius: 24, measured: false }],
])("the glow's corners: %s", async (_, answer, corners) => {
  getCornerRadius.mockImplementation(answer);
  await expect(getDisplayCornerRadius()).resolves.toEqual(corners);
});
