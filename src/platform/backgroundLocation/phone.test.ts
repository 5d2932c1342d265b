/*
 * Compares the service name that isLocationServiceForeground looks for with the one in
 * expo-location's Kotlin source, so a renamed class fails here. Version 36 gets past the check for
 * Android versions without the service.
 */
import { readFileSync } from "node:fs";
import { expect, test, vi } from "vitest";
import { isLocationServiceForeground } from "./index.ts";

/**
 * The mock reads this at each call, so the test can reassign it.
 */
let running: string[] = [];
vi.mock("expo", () => ({
  requireOptionalNativeModule: () => ({ getForegroundServices: () => running }),
}));
vi.mock("expo-location", () => ({}));
vi.mock("expo-task-manager", () => ({}));
vi.mock("react-native", () => ({ Platform: { Version: 36 } }));

const EXPO_LOCATION = "../../../node_modules/expo-location/android/src/main/java/expo/modules";
const CONSUMER = `${EXPO_LOCATION}/location/taskConsumers/LocationTaskConsumer.kt`;

test("the foreground service that expo-location starts is recognised", () => {
  expect(isLocationServiceForeground()).toBe(false);
  const source = readFileSync(new URL(CONSUMER, import.meta.url), "utf8");
  // The lookbehind leaves out "import ", giving the bare class name; without a match the list
  // stays empty and the test fails.
  running = source.match(/(?<=^import )expo\.modules\.location\.\S+Service$/gm) ?? [];
  expect(isLocationServiceForeground()).toBe(true);
});
