import { expect, type Page, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import { allCountryCodes } from "@/rules/continents";
import type { StateFields } from "@/store/fields";
import type { ActiveCountryRound, Guess } from "@/store/types";
import { watchDraws } from "./draws";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const VIENNA = { latitude: 48.2085, longitude: 16.3721 };
const lockIn = (page: Page) => page.getByRole("button", { name: "Lock In" });
const arrow = (page: Page) => page.getByRole("img", { name: /Target is .* away/ });

const COUNTRIES_OPEN: Partial<StateFields> = {
  gameModeEnabled: true,
  hasChosenBearingModel: true,
  hasSeenScoringHelp: true,
  guessSection: "countries",
  lastTab: "guess",
};

/** A round that was drawn at another place. */
const ROUND: ActiveCountryRound = {
  code: "AT",
  difficulty: "easy",
  bearingModel: "globe",
  drawnAt: 1,
  arcHalfWidthDeg: 12,
  arcCenterBearing: 90,
  distanceMeters: 1e6,
  excludedCodes: [],
};

const guessToday = (pinId: string): Guess => ({
  id: pinId,
  pinId,
  timestamp: Date.now(),
  guessBearing: 0,
  actualBearing: 0,
  distanceMeters: 1e6,
  errorDegrees: 0,
  score: 100,
  confidence: "high",
});

/** Opens the play screen for a target. */
async function play(page: Page, pinId: string, state: Partial<StateFields> = {}) {
  await openWithState(page, { gameModeEnabled: true, unitSystem: "metric", ...state });
  await page.goto(`/guess-play?pinId=${pinId}`);
}

test("a landmark can be guessed once a day", async ({ page }) => {
  const walker = await Walker.start(page, { at: VIENNA, headingDeg: 60 });
  await play(page, "lm-taj-mahal");
  await expect(page.getByText("Taj Mahal")).toBeVisible();
  await walker.turnTo(61);
  await lockIn(page).dblclick();

  await expect(page.getByRole("heading", { name: "Close", exact: true })).toBeVisible();
  await expect(arrow(page)).toHaveAccessibleName(/^3\d° to your right. Target is 5,\d+ km away/);
  await expect(page.getByRole("img", { name: /the real direction to Taj Mahal/ })).toBeVisible();
  await expect(page.getByText(/^This is the shortest path over a round Earth/)).toBeVisible();

  await page.reload();
  await expect(page.getByRole("heading", { name: "Already guessed today" })).toBeVisible();
});

test("a link with two targets opens none of them", async ({ page }) => {
  await Walker.start(page, { at: VIENNA });
  await play(page, "lm-taj-mahal&pinId=lm-taj-mahal");
  await expect(page.getByRole("heading", { name: "Pin not found." })).toBeVisible();
});

test("a guess needs a steady hand", async ({ page }) => {
  const pins = [plantedPin("Tent", { id: "tent", ...destinationPoint(48.2085, 16.3721, 90, 800) })];
  const walker = await Walker.start(page, { at: VIENNA, headingDeg: 0 });
  const draws = await watchDraws(page);
  await play(page, "tent", { pins });
  await expect(lockIn(page)).toBeEnabled();
  const turning = walker.turnTo(170, { degPerS: 60 });
  await expect(page.getByRole("button", { name: "Hold steady…" })).toBeDisabled();
  await turning;
  await walker.turnTo(90);
  await lockIn(page).click();
  await expect(page.getByRole("heading", { name: "Hit!" })).toBeVisible();
  await expect(arrow(page)).toHaveAccessibleName("Dead on. Target is 0.8 km away.");

  // The arrow keeps pointing to the target without rendering.
  expect(await draws.take()).not.toEqual([]);
  let headingDeg = 90;
  await expect(async () => {
    // The map and the trophies still render for a while.
    await draws.take();
    await walker.turnTo((headingDeg += 170));
    expect(await draws.take()).toEqual([]);
  }).toPass();
});

test("magnetic interference blocks the guess; its warning stays for a while", async ({ page }) => {
  const walker = await Walker.start(page, { at: VIENNA });
  await play(page, "lm-colosseum");
  await expect(lockIn(page)).toBeEnabled();
  walker.feelField(120);
  const why = page.getByRole("button", { name: /interference/i });
  await expect(why).toBeVisible();
  await expect(lockIn(page)).toBeDisabled();
  walker.feelField();
  await expect(lockIn(page)).toBeEnabled();
  await expect(why).toBeVisible();
  await expect(why).toBeHidden();
});

test("a device without a compass shows why nothing can be guessed", async ({ page, context }) => {
  await context.grantPermissions(["geolocation", "accelerometer", "gyroscope", "magnetometer"]);
  await context.setGeolocation({ ...VIENNA, accuracy: 5 });
  await play(page, "lm-big-ben");
  await expect(page.getByText("Compass sensors aren't available on this device.")).toBeVisible();
  await expect(lockIn(page)).toBeDisabled();
});

test("a country is drawn, guessed, and not drawn again that day", async ({ page }) => {
  const walker = await Walker.start(page, { at: VIENNA, headingDeg: 0 });
  await openWithState(page, COUNTRIES_OPEN);
  await page.getByRole("button", { name: /^Easy, \d+ countries$/ }).dblclick();
  await page.getByRole("button", { name: "Make a guess" }).click();
  await expect(page.getByText(/^Easy · \d+° wide from here$/)).toBeVisible();
  await page.getByRole("button", { name: "Re-draw · 3 left" }).dblclick();
  await expect(page.getByRole("button", { name: "Re-draw · 2 left" })).toBeVisible();
  await page.getByRole("button", { name: "Guess this" }).click();
  await walker.turnTo(1);
  await lockIn(page).click();
  await expect(arrow(page)).toHaveAccessibleName(/^(\d+° outside|Direct hit)/);
  await page.getByRole("button", { name: "Back to game" }).click();
  await expect(page.getByRole("heading", { name: "Today" })).toBeVisible();
  await expect(page.getByRole("heading", { name: "New Game" })).toBeVisible();
});

test("a drawn country that the user has entered can be replaced for free", async ({ page }) => {
  await Walker.start(page, { at: VIENNA });
  await openWithState(page, { ...COUNTRIES_OPEN, activeRound: ROUND });
  await expect(page.getByText(/^Austria can't be guessed from where you are now/)).toBeVisible();
  await expect(page.getByRole("button", { name: "Guess this" })).toBeDisabled();
  await page.getByRole("button", { name: "Re-draw · free" }).click();
  await expect(page.getByRole("heading", { name: "Austria" })).toBeHidden();
  await expect(page.getByRole("button", { name: "Re-draw · 3 left" })).toBeEnabled();
});

test("a draw without candidates shows a message until the next successful draw", async ({
  page,
}) => {
  const walker = await Walker.start(page, { at: VIENNA });
  // The two countries left: from Vienna, France is an easy one and Luxembourg a hard one.
  const played = allCountryCodes().filter((code) => code !== "FR" && code !== "LU");
  await openWithState(page, {
    ...COUNTRIES_OPEN,
    guesses: played.map((code) => guessToday(`cc-${code}`)),
    activeRound: { ...ROUND, code: "FR" },
  });
  await page.getByRole("button", { name: /^Re-draw/ }).click();
  const failure = page.getByText(/^Couldn't draw a country from here/);
  await expect(failure).toBeVisible();
  await expect(page.getByRole("button", { name: "Re-draw · 3 left" })).toBeVisible();
  await page.getByRole("button", { name: "Guess this" }).click();
  await walker.turnTo(3);
  await lockIn(page).click();
  await page.getByRole("button", { name: "Back to game" }).click();
  await page.getByRole("button", { name: "Hard, 1 country" }).click();
  await page.getByRole("button", { name: "Make a guess" }).click();
  await expect(page.getByRole("heading", { name: "Luxembourg" })).toBeVisible();
  await expect(failure).toBeHidden();
});
