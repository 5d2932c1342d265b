/*
 * Checks the weather in a pin's sheet: which place it is asked for, how a failed request looks,
 * and what remains without a network. The pins and trails are planted as saved state. Requests to
 * the weather route are watched, held back or aborted in the browser, and otherwise go on to the
 * service. Interception is set up before the sheet is opened, since opening it is what triggers
 * the request.
 */
import { expect, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import type { Trail } from "@/store/types";
import { lookAwayAndBack } from "./lookAway";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const HERE = { latitude: 48.2085, longitude: 16.3721 };
const SUMMIT = { latitude: 46.53712, longitude: 7.96287 };

function walkTo(pinId: string, end: typeof SUMMIT): Trail {
  // Comes from 3 km north of the end and stops exactly on it. The index serves as time, with ten
  // minutes between points, so the last point is also the latest.
  const points = [3000, 1500, 0].map((m, at) => ({
    ...destinationPoint(end.latitude, end.longitude, 0, m),
    t: 1_700_000_000_000 + at * 600_000,
    accuracy: 5,
  }));
  return {
    pinId,
    points,
    startedAt: points[0]!.t,
    endedAt: points.at(-1)!.t,
    intervalM: 3,
  };
}

test("the pin sheet shows the weather at the pin, or at the end of its trail", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  // The Walk pin itself lies at HERE while its trail ends at SUMMIT, so the two possible places
  // for its weather are far apart.
  await openWithState(page, {
    pins: [plantedPin("Summit", { ...SUMMIT }), plantedPin("Walk", { id: "walk", ...HERE })],
    trails: { walk: walkTo("walk", SUMMIT) },
  });
  // Waiting starts before the click, or a quick request could be missed.
  const asked = page.waitForRequest(/\/weather\?/);
  await page.getByRole("button", { name: /^Summit/ }).click();
  expect((await asked).url()).toContain(`lat=${SUMMIT.latitude}&lng=${SUMMIT.longitude}`);
  const sheet = page.getByRole("dialog");
  await expect(sheet.getByRole("img", { name: /° · .*Hourly forecast follows$/ })).toBeVisible();
  // An ordinary mouse has only a vertical wheel.
  const hours = sheet.getByText(/^\d+:00$/);
  await expect(hours.last()).not.toBeInViewport();
  // The wheel acts on what is under the pointer, so the pointer has to be over the hours first.
  await hours.first().hover();
  await page.mouse.wheel(0, 1000);
  await expect(hours.last()).toBeInViewport();
  await sheet.getByRole("button", { name: "Cancel" }).click();

  await page.getByRole("button", { name: /^Walk/ }).click();
  await expect(sheet.getByRole("img", { name: /At the trail's end/ })).toBeVisible();
  await sheet.getByRole("button", { name: "Cancel" }).click();

  await page.getByRole("tab", { name: "Settings" }).click();
  await page.getByRole("switch", { name: /^Pin weather/ }).click();
  await page.getByRole("tab", { name: /^Locations/ }).click();
  await page.getByRole("button", { name: /^Summit/ }).click();
  // Waits for the open sheet. Without this, the check for absent weather would already pass before
  // the sheet appears.
  await expect(sheet.getByRole("button", { name: "Navigate" })).toBeVisible();
  await expect(sheet.getByRole("img", { name: /°/ })).toBeHidden();
});

test("the buttons of the pin sheet don't move when the weather fails to load", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  // The local service knows no weather in the Gulf of Guinea.
  await openWithState(page, { pins: [plantedPin("Buoy", { latitude: 0.5, longitude: 0.5 })] });
  // The route handler stores its promise's resolver here, so calling answer() releases the request
  // it holds.
  let answer = () => {};
  await page.route(/\/weather\?/, async (route) => {
    await new Promise<void>((resolve) => (answer = resolve));
    await route.continue();
  });
  await page.getByRole("button", { name: /^Buoy/ }).click();
  const navigate = page.getByRole("dialog").getByRole("button", { name: "Navigate" });
  // A trial click presses nothing but waits until the button has stopped moving, so the position
  // is measured at rest. The later comparison allows less than half a pixel of difference.
  await navigate.click({ trial: true });
  const before = await navigate.boundingBox();
  answer();
  await expect(page.getByText("Offline · Weather unavailable")).toBeVisible();
  // The sheet's opening animation may still be running.
  expect((await navigate.boundingBox())!.y).toBeCloseTo(before!.y, 0);
});

test("an open pin sheet looks for the weather again when the app comes back", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  await openWithState(page, { pins: [plantedPin("Summit", SUMMIT)] });
  await page.route(/\/weather\?/, (route) => route.abort());
  await page.getByRole("button", { name: /^Summit/ }).click();
  const failure = page.getByText("Offline · Weather unavailable");
  await expect(failure).toBeVisible();
  // The network has to work again before the app comes back, as the sheet stays open and nothing
  // else prompts a new request.
  await page.unroute(/\/weather\?/);
  await lookAwayAndBack(page);
  await expect(page.getByRole("img", { name: /Hourly forecast follows$/ })).toBeVisible();
});

test("without a network the pin sheet shows the last weather with its age", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  await openWithState(page, { pins: [plantedPin("Summit", SUMMIT)] });
  const open = () => page.getByRole("button", { name: /^Summit/ }).click();
  const sheet = page.getByRole("dialog");
  const weather = sheet.getByRole("img", { name: /Hourly forecast follows$/ });
  await open();
  // The weather must have loaded once, or there would be nothing to show later.
  await expect(weather).toBeVisible();
  await sheet.getByRole("button", { name: "Cancel" }).click();
  await expect(sheet).toBeHidden();

  await page.route(/\/weather\?/, (route) => route.abort());
  // Only the page's date moves on. The few seconds since loading don't matter, as 45 minutes and
  // some seconds still read as 45m.
  await page.clock.setFixedTime(Date.now() + 45 * 60_000);
  await open();
  await expect(weather).toHaveAccessibleName(/Updated 45m ago/);
});
