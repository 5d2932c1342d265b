/*
 * Checks which settings page opens, with the platform's openers replaced by mocks that record each
 * call in order.
 */
import { afterEach, expect, test, vi } from "vitest";
import { device } from "@/platform/location/fake";
import { openLocationSettings } from "./openLocationSettings";

/**
 * `vi.mock` is moved above the imports, so the list its factory uses must be hoisted too.
 */
const { opened } = vi.hoisted(() => ({ opened: [] as string[] }));

vi.mock("@/platform/links", () => ({
  openAppSettings: async () => opened.push("app") > 0,
  openAndroidSettings: async (page: string) => opened.push(page) > 0,
}));

afterEach(() => void (device.servicesEnabled = true));

test("only a location that is off leads to the phone's location settings", async () => {
  device.servicesEnabled = false;
  await openLocationSettings();
  device.servicesEnabled = true;
  await openLocationSettings();
  expect(opened).toEqual(["android.settings.LOCATION_SOURCE_SETTINGS", "app"]);
});
