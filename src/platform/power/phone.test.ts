/*
 * Checks how the phone version of the power code turns three native flags into one restriction and
 * chooses the system page for it. The mocks stand in for the native module, the battery package
 * and the two ways of opening a page. They record each page in `opened`, which is emptied before
 * each test. Each test gets its own instance through `load`.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { Power } from "./types";

const { opened, native } = vi.hoisted(() => ({
  opened: [] as string[],
  native: { module: null as object | null },
}));

vi.mock("expo", () => ({ requireOptionalNativeModule: () => native.module }));
vi.mock("expo-battery", () => ({
  BatteryState: { UNKNOWN: 0, UNPLUGGED: 1, CHARGING: 2, FULL: 3 },
  // A level of 0.8 must come out as 80 percent, and state 1 is UNPLUGGED in the enum above.
  getPowerStateAsync: async () => ({ batteryLevel: 0.8, batteryState: 1 }),
}));
vi.mock("expo-intent-launcher", () => ({
  startActivityAsync: async (page: string) => void opened.push(page),
}));
vi.mock("@/platform/links", () => ({
  openAppSettings: async () => opened.push("app settings") > 0,
  openAndroidSettings: async (page: string) => opened.push(page) > 0,
}));
vi.mock("@/platform/appInfo", () => ({ APP_PACKAGE: "app" }));

async function load(module: object | null): Promise<Power> {
  // Without the reset, the import would return the cached instance, along with whatever it looked
  // up when it was first loaded.
  vi.resetModules();
  native.module = module;
  return import("./index.ts");
}

beforeEach(() => void opened.splice(0));

const EXEMPTION = "android.settings.REQUEST_IGNORE_BATTERY_OPTIMIZATIONS";
const SAVER_PAGE = "android.settings.BATTERY_SAVER_SETTINGS";

// The flags follow the order of the native methods in the test. In the first row both restriction
// and saver apply, and the worse one must win.
test.each([
  ["background work is forbidden", true, true, false, "restricted", "app settings"],
  ["the battery saver is on", false, true, false, "saver", SAVER_PAGE],
  ["the battery is spared", false, false, false, "optimized", EXEMPTION],
  ["exempt", false, false, true, "ok", EXEMPTION],
])("%s", async (_, isRestricted, isSaving, isExempt, restriction, page) => {
  const power = await load({
    isBackgroundRestricted: () => isRestricted,
    isLocationOffWithScreen: () => isSaving,
    isIgnoringBatteryOptimizations: () => isExempt,
  });
  const found = power.getBatteryRestriction();
  expect(found).toBe(restriction);
  await power.fixBatteryRestriction(found);
  expect(opened).toEqual([page]);
});

test("without the native module nothing is restricted, and the battery state shows a charger", async () => {
  const power = await load(null);
  expect([power.getBatteryRestriction(), power.isPluggedIn()]).toEqual(["ok", null]);
  expect(await power.readPower()).toEqual({ level: 80, charging: false });
});

// The mocked battery state still says unplugged, so `charging: true` can only come from the native
// module.
test("a charger counts as charging, also when it gives no current", async () => {
  const power = await load({ isPluggedIn: () => true });
  expect(await power.readPower()).toEqual({ level: 80, charging: true });
});
