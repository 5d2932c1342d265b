import { expect, test } from "@playwright/test";
import { openWithState } from "./plantState";
import { Walker } from "./walker";

const HERE = { latitude: 48.2085, longitude: 16.3721 };

test("the weather stands on the map, and its sheet goes through the hours", async ({ page }) => {
  await Walker.start(page, { at: HERE, headingDeg: 0 });
  await openWithState(page, { showWeather: true, temperatureUnit: "celsius" });
  await page.getByRole("tab", { name: "Map" }).click();
  await page.getByRole("button", { name: /^Weather for your location, .+, −?\d+°$/ }).click();

  const sheet = page.getByRole("dialog", { name: "Weather" });
  await expect(sheet.getByRole("img", { name: /Hourly forecast follows$/ })).toBeVisible();
  await expect(sheet.getByRole("img", { name: /^Wind & Gusts/ })).toBeVisible();
  await expect(sheet.getByRole("img", { name: /^Barometer/ })).toBeVisible();
  await expect(sheet.getByRole("heading", { name: "Timeline · Now" })).toBeVisible();
  const slider = sheet.getByRole("slider", { name: "Timeline" });
  await slider.focus();
  for (let hour = 0; hour < 9; hour++) await slider.press("ArrowRight");
  await expect(sheet.getByRole("heading", { name: /^Timeline · .+ \(\+9h\)$/ })).toBeVisible();
  // The charts have followed: the ninth hour has come into their window.
  const scrolled = () =>
    sheet.evaluate(
      (node) => [...node.querySelectorAll("*")].filter((strip) => strip.scrollLeft > 300).length,
    );
  await expect.poll(scrolled).toBe(3);
});

test("who chooses another card for the weather sheet swaps the two", async ({ page }) => {
  await Walker.start(page, { at: HERE, headingDeg: 0 });
  await openWithState(page, { showWeather: true });
  await page.getByRole("tab", { name: "Settings" }).click();
  await page.getByRole("button", { name: /^Weather Modules/ }).click();
  await page.getByRole("button", { name: "Slot 2 card, Wind & Gusts" }).click();
  await page.getByRole("radio", { name: "Barometer" }).click();
  await expect(page.getByRole("button", { name: "Slot 2 card, Barometer" })).toBeVisible();
  await expect(page.getByRole("button", { name: "Slot 3 card, Wind & Gusts" })).toBeVisible();
});
