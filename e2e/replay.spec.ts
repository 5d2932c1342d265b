/*
 * Records a GPS log while the walker is guided to a pin, then replays that log and expects the
 * same arrival again. The log is written by the app itself during the test, and loading another
 * page in the middle of recording is part of what is checked. At the end the log is deleted, which
 * is blocked while it is being replayed.
 */
import { expect, type Page, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import { needDeveloperTools } from "./developerTools";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

needDeveloperTools();

const TENT = { latitude: 46.56, longitude: 7.89 };
/**
 * The bearing 180 points south, so a walker at from(200) with the heading 0 faces the tent.
 */
const from = (distanceM: number) => destinationPoint(TENT.latitude, TENT.longitude, 180, distanceM);

async function navigateToTent(page: Page): Promise<void> {
  await page.getByRole("button", { name: "Back" }).click();
  await page.getByRole("button", { name: /^Tent/ }).click();
  await page.getByRole("button", { name: "Navigate", exact: true }).click();
}

test("a GPS log can be replayed for the guidance, also after the page was closed during recording", async ({
  page,
}) => {
  const walker = await Walker.start(page, { at: from(200), headingDeg: 0 });
  await openWithState(page, {
    unitSystem: "metric",
    pins: [plantedPin("Tent", TENT)],
    hasSeenMagnetNotice: true,
  });
  await page.goto("/gps-logs");
  await expect(page.getByText("No recordings yet.")).toBeVisible();
  await page.getByRole("button", { name: "Start recording" }).click();
  await navigateToTent(page);
  // The locator is looked up anew at each use, so it also serves for the second arrival after the
  // page has been loaded again.
  const arrival = page.getByText("You're here").filter({ visible: true }).first();
  await walker.walkTo(TENT, { speedMps: 25 });
  await expect(arrival).toBeVisible();

  // The recording still runs, so its last seconds aren't in the file yet.
  await walker.walkTo(from(500), { speedMps: 500 });
  await page.goto("/gps-logs");
  const log = page.getByRole("group");
  await expect(log).toContainText(/\d+ fixes/);
  await log.getByRole("button", { name: "Replay" }).click();
  await expect(log.getByRole("button", { name: "Delete" })).toBeDisabled();
  await navigateToTent(page);
  // The walker itself now stands 500 m from the tent, so this arrival can only come from the
  // replayed positions.
  await expect(arrival).toBeVisible({ timeout: 25_000 });

  await page.goto("/gps-logs");
  await log.getByRole("button", { name: "Delete" }).click();
  await log.getByRole("button", { name: "Confirm delete" }).click();
  await expect(page.getByText("No recordings yet.")).toBeVisible();
});
