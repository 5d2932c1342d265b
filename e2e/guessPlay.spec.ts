import { expect, type Page, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const VIENNA = { latitude: 48.2085, longitude: 16.3721 };
const lockIn = (page: Page) => page.getByRole("button", { name: "Lock In" });
const arrow = (page: Page) => page.getByRole("img", { name: /Target is .* away/ });

/** As the game's tab opens it. */
async function play(page: Page, pinId: string, state: Parameters<typeof openWithState>[1] = {}) {
  await openWithState(page, { gameModeEnabled: true, unitSystem: "metric", ...state });
  await page.goto(`/guess-play?pinId=${pinId}`);
}

test("one points to a landmark, holds still and learns where it lies, once a day", async ({
  page,
}) => {
  const walker = await Walker.start(page, { at: VIENNA, headingDeg: 60 });
  await play(page, "lm-taj-mahal");
  await expect(page.getByText("Taj Mahal")).toBeVisible();
  await walker.turnTo(61);
  await lockIn(page).dblclick();

  await expect(page.getByRole("heading", { name: "Close", exact: true })).toBeVisible();
  await expect(arrow(page)).toHaveAccessibleName(/^3\d° to your right. Target is 5,\d+ km away/);
  await expect(page.getByRole("img", { name: /the real direction to Taj Mahal/ })).toBeVisible();
  await expect(page.getByText(/^This is the shortest path over a round Earth/)).toBeVisible();

  await page.waitForTimeout(1500);
  await page.reload();
  await expect(page.getByRole("heading", { name: "Already guessed today" })).toBeVisible();
});

test("a hand that moves can't lock in", async ({ page }) => {
  const pins = [plantedPin("Tent", { id: "tent", ...destinationPoint(48.2085, 16.3721, 90, 800) })];
  const walker = await Walker.start(page, { at: VIENNA, headingDeg: 0 });
  await play(page, "tent", { pins });
  await expect(lockIn(page)).toBeEnabled();
  const turning = walker.turnTo(170, { degPerS: 60 });
  await expect(page.getByRole("button", { name: "Hold steady…" })).toBeDisabled();
  await turning;
  await walker.turnTo(90);
  await lockIn(page).click();
  await expect(page.getByRole("heading", { name: "Hit!" })).toBeVisible();
  await expect(arrow(page)).toHaveAccessibleName("Dead on. Target is 0.8 km away.");
});

test("a device that does not know where it points says so", async ({ page, context }) => {
  await context.grantPermissions(["geolocation", "accelerometer", "gyroscope", "magnetometer"]);
  await context.setGeolocation({ ...VIENNA, accuracy: 5 });
  await play(page, "lm-big-ben");
  await expect(page.getByText("Compass sensors aren't available on this device.")).toBeVisible();
  await expect(lockIn(page)).toBeDisabled();
});

test("a country is drawn, guessed from where one stands, and gone for the day", async ({
  page,
}) => {
  const walker = await Walker.start(page, { at: VIENNA, headingDeg: 0 });
  await openWithState(page, {
    gameModeEnabled: true,
    hasChosenBearingModel: true,
    hasSeenScoringHelp: true,
    guessSection: "countries",
    lastTab: "guess",
  });
  await page.getByRole("button", { name: /^Easy, \d+ countries$/ }).click();
  await page.getByRole("button", { name: "Make a guess" }).click();
  await expect(page.getByText(/^Easy · \d+° wide from here$/)).toBeVisible();
  await page.getByRole("button", { name: "Re-draw · 3 left" }).click();
  await expect(page.getByRole("button", { name: "Re-draw · 2 left" })).toBeVisible();
  await page.getByRole("button", { name: "Guess this" }).click();
  await walker.turnTo(1);
  await lockIn(page).click();
  await expect(arrow(page)).toHaveAccessibleName(/^(\d+° outside|Direct hit)/);
  await page.waitForTimeout(600);
  await page.getByRole("button", { name: "Back to game" }).click();
  await expect(page.getByRole("heading", { name: "Today" })).toBeVisible();
  await expect(page.getByRole("heading", { name: "New Game" })).toBeVisible();
});

test("who has arrived in the drawn country draws another one, free of charge", async ({ page }) => {
  await Walker.start(page, { at: VIENNA });
  await openWithState(page, {
    gameModeEnabled: true,
    hasChosenBearingModel: true,
    hasSeenScoringHelp: true,
    guessSection: "countries",
    lastTab: "guess",
    redrawsDay: null,
    activeRound: {
      code: "AT",
      difficulty: "easy",
      bearingModel: "globe",
      drawnAt: 1,
      arcHalfWidthDeg: 12,
      arcCenterBearing: 90,
      distanceMeters: 1e6,
      excludedCodes: [],
    },
  });
  await expect(page.getByText(/^Austria can't be guessed from where you are now/)).toBeVisible();
  await expect(page.getByRole("button", { name: "Guess this" })).toBeDisabled();
  await page.getByRole("button", { name: "Re-draw · free" }).click();
  await expect(page.getByRole("heading", { name: "Austria" })).toBeHidden();
  await expect(page.getByRole("button", { name: "Re-draw · 3 left" })).toBeEnabled();
});
