/*
 * Runs the compass page and the settings against a simulated magnetic field and checks what each
 * says about interference and accuracy. A walker is started first and the app is opened with
 * planted state, then feelField changes the field while the page stays open, so the tests see the
 * app react live. The last test has no walker: it drives Chromium's orientation sensor through a
 * devtools session, which lets it hold the first reading back.
 */
import { expect, test } from "@playwright/test";
import { openWithState } from "./plantState";
import { Walker } from "./walker";

test("a magnet causes a warning, which opens the calibration", async ({ page }) => {
  const walker = await Walker.start(page, { at: { latitude: 46.55, longitude: 7.89 } });
  await openWithState(page, { lastTab: "compass" });
  const title = page.getByRole("heading", { name: "Pellmora, compass page" });
  await expect(title).toBeVisible();
  walker.feelField(90);
  const notice = page.getByRole("button", { name: /^Compass interference detected/ });
  // A weak magnet doesn't hinder the calibration. Browsers don't report the compass's accuracy.
  const unknown = page.getByText(/^This device doesn't report/);
  // On a slow machine the banner may have collapsed into its pill, which a press expands first.
  await expect(async () => {
    await notice.click();
    await expect(unknown).toBeVisible({ timeout: 5000 });
  }).toPass();
  // The stronger field brings up a rating of Poor. Going back to 90 must withdraw it again, so the
  // rating follows the present field and doesn't stick at the worst value felt.
  walker.feelField(110);
  await expect(page.getByText("Compass accuracy · Poor")).toBeVisible();
  walker.feelField(90);
  await expect(unknown).toBeVisible();
  walker.raiseTo(0);
  await walker.turnTo(90, { degPerS: 90 });
  await expect(page.getByText(/^[3-9] \/ 52 lit$/)).toBeVisible();
  await page.getByRole("button", { name: "Done" }).click();
  await expect(title).toBeVisible();
});

test("the settings don't call a compass of unknown accuracy calibrated", async ({ page }) => {
  const walker = await Walker.start(page, { at: { latitude: 46.55, longitude: 7.89 } });
  await openWithState(page, { lastTab: "settings" });
  const row = page.getByRole("button", { name: /^Calibrate compass/ });
  walker.feelField(90);
  await expect(row).toContainText("Move away from magnets or metal");
  // Called without a value, this ends the disturbance of 90. The row then offers a check and makes
  // no claim that the compass is calibrated.
  walker.feelField();
  await expect(row).toContainText("Check and improve compass accuracy");
});

test("a warning on the compass doesn't move the controls", async ({ page }) => {
  const walker = await Walker.start(page, { at: { latitude: 46.55, longitude: 7.89 } });
  await openWithState(page, { lastTab: "compass" });
  const lock = page.getByRole("button", { name: "Lock current bearing" });
  await expect(lock).toBeVisible();
  // Measured before the field changes, so that a banner which pushes the button down by even one
  // pixel fails the comparison at the end.
  const place = await lock.boundingBox();
  walker.feelField(90);
  await expect(page.getByRole("button", { name: /^Compass interference detected/ })).toBeVisible();
  expect(await lock.boundingBox()).toEqual(place);
});

test("the trim button appears together with the dial, so that it doesn't move", async ({
  page,
  context,
}) => {
  await context.grantPermissions(["geolocation", "accelerometer", "gyroscope", "magnetometer"]);
  // A sensor without readings.
  const devtools = await context.newCDPSession(page);
  const type = "absolute-orientation";
  // The override has to be in place before the app opens. The sensor then exists but stays silent,
  // which keeps the dial waiting for its first reading.
  await devtools.send("Emulation.setSensorOverrideEnabled", { enabled: true, type });
  await openWithState(page, { lastTab: "compass", headingTrim: -4 });
  const trim = page.getByRole("button", { name: /^Adjust alignment trim/ });
  await expect(page.getByRole("button", { name: /^True North selected/ })).toBeVisible();
  // The planted trim of -4 would justify the button already, so what hides it here is only the
  // absence of a reading.
  await expect(trim).toBeHidden();
  const quaternion = { x: 0, y: 0, z: 0, w: 1 };
  await devtools.send("Emulation.setSensorOverrideReadings", { type, reading: { quaternion } });
  await expect(trim).toBeVisible();
});
