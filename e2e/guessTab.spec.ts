/*
 * Plays the guessing game through the page's accessible names, with a planted state and a walker
 * that supplies position and heading. The first test is one long round in which each step starts
 * on the screen that the step before it left: switching on, a refused pin, a locked guess,
 * trophies, reset. The other two plant a state in which the game is already on or off and check
 * what the app shows at its start.
 */
import { expect, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const VIENNA = { latitude: 48.2085, longitude: 16.3721 };
/**
 * All points lie due east of the centre, at bearing 90, so a heading of 90 aims exactly at either
 * pin.
 */
const at = (distanceM: number) =>
  destinationPoint(VIENNA.latitude, VIENNA.longitude, 90, distanceM);
/**
 * The two distances lie on both sides of the 152 m minimum that the message below names: 800 m can
 * be guessed, 40 m can't.
 */
const pins = [
  plantedPin("Tent", { id: "tent", ...at(800) }),
  plantedPin("Bike", { id: "bike", ...at(40) }),
];

test("the game is switched on and played, earns trophies, and is reset", async ({ page }) => {
  // One degree beside the pins' bearing, so the later turn to 90 is a real change.
  const walker = await Walker.start(page, { at: VIENNA, headingDeg: 89 });
  await openWithState(page, { pins, unitSystem: "metric", lastTab: "settings" });
  const gameTab = page.getByRole("tab", { name: "Guess" });
  // Has to come before the check for the hidden tab, which would also pass on a page that hasn't
  // rendered yet.
  await expect(page.getByRole("tab", { name: "Settings" })).toBeVisible();
  await expect(gameTab).toBeHidden();

  await page.getByRole("button", { name: "Game Mode, Off" }).click();
  await page.getByRole("switch", { name: /^Enable Game Mode/ }).click();
  await page.getByRole("button", { name: "Back" }).click();
  await gameTab.click();
  // The planted state lacks `hasChosenBearingModel`, so the tab first asks for flat map or globe.
  // The later tests set it.
  await expect(page.getByRole("radio", { name: /^Flat map/ })).toBeChecked();
  await expect(page.getByText("Hit · 4° off")).toBeVisible();
  await page.getByRole("radio", { name: /^Globe/ }).click();
  await expect(page.getByText("333° (Northwest)")).toBeVisible();
  await page.getByRole("button", { name: "Choose" }).click();

  const near = page.getByRole("button", { name: /^Bike, 40 m/ });
  await expect(near).toHaveAccessibleDescription("Too close to guess");
  // The near pin can still be pressed; it opens an explanation instead of a round.
  await near.click();
  await expect(page.getByText(/^You must be at least 152 m away/)).toBeVisible();
  await page.getByRole("button", { name: "Got it" }).click();

  await page.getByRole("button", { name: /^Tent, / }).click();
  await walker.turnTo(90);
  await page.getByRole("button", { name: "Lock In" }).press("Enter");
  // Without `exact`, the name would also match "Back to game".
  await expect(page.getByRole("button", { name: "Back", exact: true })).toBeFocused();
  const toast = (name: RegExp) => page.getByRole("alert", { name });
  const next = toast(/^Trophy earned: Bullseye/);
  // A press closes the first toast; on a slow machine it has closed by itself.
  await Promise.race([toast(/^Trophy earned: Close to Home/).click(), next.waitFor()]);
  await expect(next).toBeVisible();
  await page.getByRole("button", { name: "Back to game" }).click();

  // The heading equals the bearing of 90, so the error is 0° and the accuracy 100%.
  await expect(page.getByRole("button", { name: /^Tent, .*100% accurate/ })).toBeVisible();
  await expect(page.getByRole("img", { name: "Hit: 1" })).toBeVisible();
  await page.getByRole("button", { name: "Trophies" }).click();
  await expect(page.getByRole("img", { name: "Bullseye, earned" })).toHaveAccessibleDescription(
    /^Land your first bullseye, Earned /,
  );
  await page.getByRole("button", { name: "Back" }).click();

  await page.getByRole("tab", { name: "Settings" }).click();
  await page.getByRole("button", { name: "Game Mode, On" }).click();
  await expect(page.getByRole("img", { name: /^My Pins, 100% accurate/ })).toBeVisible();
  await page.getByRole("button", { name: /^Reset stats/ }).click();
  await page.getByRole("button", { name: "Reset", exact: true }).click();
  await expect(page.getByRole("img", { name: "My Pins, No guesses yet" })).toBeVisible();
  // The reset clears the guesses but not the trophies: the two from the toasts still count.
  await expect(page.getByRole("button", { name: "Trophies, 2 of 23" })).toBeVisible();
});

test("the app starts on the game's tab only if the game is on", async ({ page }) => {
  await Walker.start(page, { at: VIENNA });
  const state = { hasChosenBearingModel: true, lastTab: "guess" } as const;
  await openWithState(page, { ...state, gameModeEnabled: true });
  await expect(page.getByRole("tab", { name: "Guess, selected" })).toBeVisible();
  // `lastTab` is still the game's tab, which doesn't exist now, so the app has to fall back to the
  // locations.
  await openWithState(page, { ...state, gameModeEnabled: false });
  await expect(page.getByRole("tab", { name: "Locations page, selected" })).toBeVisible();
  await expect(page.getByRole("tab", { name: "Guess" })).toBeHidden();
});

test("without pins and position, the game explains what to do", async ({ page }) => {
  // No walker is started here, so the page gets no simulated position.
  await openWithState(page, {
    gameModeEnabled: true,
    hasChosenBearingModel: true,
    lastTab: "guess",
  });
  await expect(page.getByText(/Until then, try a landmark or a country/)).toBeVisible();
  await page.getByRole("button", { name: "Countries" }).click();
  const help = page.getByRole("alert", { name: /Press the icon beside .* allow Location\.$/ });
  await expect(help).toBeVisible();
});
