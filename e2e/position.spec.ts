/*
 * Checks what the app makes of positions, headings and their accuracy while a simulated walker
 * moves around a tent. Each test starts the Walker first, then opens the app with its stored
 * state, and from there on changes only the walker or presses buttons. The expectations wait for
 * the page to catch up, so the steps need no pauses.
 */
import { expect, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

/** Metres, in English. */
test.use({ locale: "en-IE" });

const TENT = { latitude: 46.5601, longitude: 7.8912 };
/**
 * Bearings count from the tent to the walker: from(180, 80) is 80 m south of it, and the tent then
 * lies due north.
 */
const from = (bearingDeg: number, distanceM: number) =>
  destinationPoint(TENT.latitude, TENT.longitude, bearingDeg, distanceM);

test("the way back follows every step and every turn, also after the signal was lost", async ({
  page,
}) => {
  const walker = await Walker.start(page, { at: from(180, 80), accuracyM: 4, headingDeg: 0 });
  await openWithState(page, { pins: [plantedPin("Tent", TENT)], hasSeenMagnetNotice: true });
  await page.getByRole("button", { name: /^Tent/ }).click();
  await page.getByRole("button", { name: "Navigate", exact: true }).click();

  const wayBack = (words: string) => expect(page.getByLabel(words)).toBeVisible();
  await wayBack("80 meters ahead, 12 o'clock");
  // The walker stays south of the tent, so only the heading decides: facing east (90), north is on
  // the left, at 9 o'clock.
  await walker.turnTo(90);
  await wayBack("80 meters to the left, 9 o'clock");
  await walker.turnTo(180);
  await wayBack("80 meters behind, 6 o'clock");
  await walker.turnTo(270);
  await wayBack("80 meters to the right, 3 o'clock");

  // Faces north again, so that the tent stays at 12 o'clock during the walk and only the distance
  // changes.
  await walker.turnTo(0);
  await walker.walkTo(from(180, 60), { speedMps: 5 });
  await wayBack("60 meters ahead, 12 o'clock");

  await walker.loseSignal();
  await walker.walkTo(from(180, 40), { speedMps: 10 });
  // The walker is already at 40 m, but without a signal the last known 60 m must stay.
  await wayBack("60 meters ahead, 12 o'clock");
  walker.findSignal();
  await wayBack("40 meters ahead, 12 o'clock");
});

test.describe("in Chrome on Android", () => {
  test.use({
    userAgent: "Mozilla/5.0 (Linux; Android 10; K) Chrome/140.0.0.0 Mobile Safari/537.36",
  });

  test("whoever allows only approximate positions is told so", async ({ page }) => {
    // The notice must appear with an accuracy of 2000 m, and go after findSignal(5).
    const walker = await Walker.start(page, { at: TENT, accuracyM: 2000 });
    await openWithState(page, {});
    // After some seconds, the notice collapses into a button with the same name.
    const notice = page.getByRole("button", { name: /Approximate location is on/ });
    await expect(notice).toBeVisible();
    walker.findSignal(5);
    await expect(notice).toBeHidden();
  });
});

test("a new pin is at the position where it is saved, not where its sheet was opened", async ({
  page,
}) => {
  const walker = await Walker.start(page, { at: TENT, accuracyM: 4, headingDeg: 0 });
  await openWithState(page, { hasSeenMagnetNotice: true });
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Mark location" }).click();
  const sheet = page.getByRole("dialog", { name: "New location" });
  await sheet.getByLabel("Location name").fill("Spring");
  // Walks 42 m while the sheet is open. A pin saved at the place where the sheet was opened would
  // be 42 m away, and "You're here" would not appear.
  await walker.walkTo(from(90, 42), { speedMps: 5 });
  await sheet.getByRole("button", { name: /^Save Location with/ }).click();
  // The name of the row may begin with "New, ".
  await page.getByRole("button", { name: /^(New, )?Spring/ }).click();
  await page.getByRole("button", { name: "Navigate", exact: true }).click();
  await expect(page.getByText("You're here").first()).toBeVisible();
});
