/*
 * Checks the dial itself: heading, locked bearing, focus, missing sensors, sun and moon, and
 * speed. Most tests start a walker, open the app with planted state, turn the walker and then read
 * the dial through the accessible name of its image, which puts the state of the compass into
 * words. The speed test measures inside the page and reports its figures against goals; of its
 * results, only the absence of renders is asserted at the end.
 */
import { expect, type Page, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import { report } from "../bench/lib/figures";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const HERE = { latitude: 46.56, longitude: 7.89 };
/**
 * A string matches any part of the name regardless of case, whereas the regular expressions used
 * below can pin its start or end.
 */
const readout = (page: Page, words: string | RegExp) => page.getByRole("img", { name: words });
const openCompass = (page: Page) => page.getByRole("tab", { name: /^Compass page/ }).click();

test("the dial turns with the phone, and a locked bearing shows the way back to it", async ({
  page,
}) => {
  const walker = await Walker.start(page, { at: HERE, headingDeg: 90 });
  await openWithState(page, {});
  await openCompass(page);
  await expect(readout(page, "Heading 90 degrees")).toBeVisible();

  await page.getByRole("button", { name: "Lock current bearing" }).click();
  const release = page.getByRole("button", { name: /^Bearing locked at 90 degrees/ });
  await expect(release).toContainText("90° · Release");
  // The phone turns 30° clockwise past the lock at 90°, so the way back is to the left.
  await walker.turnTo(120);
  await expect(readout(page, "30 degrees off course, turn left")).toBeVisible();
  // Announced once the phone has stopped turning.
  await expect(page.getByRole("status")).toHaveText("30 degrees off course, turn left");
  // 280° is 190° clockwise of the lock, or 170° the other way round. That is close enough to
  // opposite for the dial to name no side.
  await walker.turnTo(280);
  await expect(readout(page, "Turn around")).toBeVisible();
  // 3° beside the lock still counts as on course, so the bearing needn't be hit exactly.
  await walker.turnTo(93);
  await expect(readout(page, "On course")).toBeVisible();

  // A change of north also releases the lock, since 90° would mean another direction afterwards.
  // The phone still points to 93° true; less the declination, that leaves about 90° magnetic, and
  // rounding may give 89.
  await page.getByRole("button", { name: /^True North selected/ }).click();
  await expect(page.getByRole("button", { name: /^Magnetic North selected/ })).toBeVisible();
  await expect(release).toBeHidden();
  // The declination there is about 3° east.
  await expect(readout(page, /^Heading (89|90) degrees$/)).toBeVisible();
});

test("the dial goes on turning while an app beside the browser has the focus", async ({ page }) => {
  const walker = await Walker.start(page, { at: HERE, headingDeg: 90 });
  await openWithState(page, { lastTab: "compass" });
  await expect(readout(page, "Heading 90 degrees")).toBeVisible();
  await page.evaluate(() => {
    // Overrides the page's own answer, so the app believes that it has lost the focus although the
    // browser window hasn't changed.
    document.hasFocus = () => false;
    // Chromium stops the orientation sensor for a focused frame of another origin, too.
    const frame = document.createElement("iframe");
    // An empty sandbox gives the frame an opaque origin, which makes it foreign to the page. It is
    // set before the frame is attached, because sandbox flags apply when the frame's document
    // loads.
    frame.sandbox.value = "";
    document.body.append(frame);
    frame.focus();
  });
  await walker.turnTo(120);
  await expect(readout(page, "Heading 120 degrees")).toBeVisible();
  await page.evaluate(() => {
    // Both halves are undone: the answer of hasFocus, and the real focus, which the frame still
    // holds. The second turn shows that the dial also survives the return.
    document.hasFocus = () => true;
    window.focus();
  });
  await walker.turnTo(200);
  await expect(readout(page, "Heading 200 degrees")).toBeVisible();
});

test("the compass works in browsers without the Magnetometer API", async ({
  playwright,
  baseURL,
}) => {
  // This browser is launched by hand, apart from the one behind the page fixture, so the test has
  // to pass on the base URL and close the browser itself.
  const browser = await playwright.chromium.launch({
    executablePath: process.env.CHROMIUM_PATH ?? "/usr/bin/chromium",
    args: [],
  });
  const page = await browser.newPage({ baseURL: baseURL!, locale: "en-GB" });
  await Walker.start(page, { at: HERE, headingDeg: 45 });
  await openWithState(page, { lastTab: "compass" });
  await expect(readout(page, "Heading 45 degrees")).toBeVisible();
  // Guards the premise: if this browser did have the API, the heading above would prove nothing
  // about doing without it.
  expect(await page.evaluate(() => "Magnetometer" in globalThis)).toBe(false);
  await browser.close();
});

test("a device without a compass shows a message, and no bearing can be locked", async ({
  page,
  context,
}) => {
  // With the permissions granted, a refusal can't be the reason for the message.
  await context.grantPermissions(["geolocation", "accelerometer", "gyroscope", "magnetometer"]);
  await context.setGeolocation({ ...HERE, accuracy: 5 });
  await openWithState(page, { lastTab: "compass", pins: [plantedPin("Tent", HERE)] });
  await expect(page.getByText("Compass sensors aren't available on this device.")).toBeVisible();
  await expect(page.getByText(/^Nearby pins appear/)).toBeHidden();
  // Matches the button in both of its states, "Lock current bearing" and "Bearing locked at …".
  await expect(page.getByRole("button", { name: /bearing/i })).toBeHidden();
  await page.getByRole("button", { name: /^True North selected/ }).click();
  await expect(page.getByRole("button", { name: /^Magnetic North selected/ })).toBeVisible();
});

test("turning to the sun or the moon shows its card", async ({ page }) => {
  // The sun's direction depends on the time. At 12:00 UTC and almost 8° east, it has just passed
  // south in June, hence 197°. A fixed time leaves timers running, so the page still animates.
  await page.clock.setFixedTime("2026-06-21T12:00Z");
  const walker = await Walker.start(page, { at: HERE, headingDeg: 0 });
  await openWithState(page, { lastTab: "settings" });
  await page.getByRole("switch", { name: /^Sun & Moon/ }).click();
  await openCompass(page);
  await walker.turnTo(197);
  await expect(readout(page, /^Sun, 197 degrees south, Sets at/)).toBeVisible();
  // The card takes the place of the page's title while the phone points at the sun.
  await expect(page.getByRole("heading", { name: "Pellmora, compass page" })).toBeHidden();
  await walker.turnTo(0);
  await expect(readout(page, /^Sun/)).toBeHidden();
});

test("the dial follows the hand at sixty frames a second", { tag: "@speed" }, async ({ page }) => {
  const renders: string[] = [];
  page.on("console", (line) => {
    if (line.text().includes("[RENDER] compass")) renders.push(line.text());
  });
  const walker = await Walker.start(page, { at: HERE, attitudeIntervalMs: 16 });
  // Twenty pins 18° apart fill the whole circle, so some marker is in view at any heading. Their
  // distances run from 500 to 519 m.
  const pins = Array.from({ length: 20 }, (_, index) =>
    plantedPin(
      `Pin ${index}`,
      destinationPoint(HERE.latitude, HERE.longitude, index * 18, 500 + index),
    ),
  );
  await openWithState(page, {
    pins,
    showSunMoon: true,
    showWeather: true,
    devVerboseLogging: true,
    hasSeenPinMarkersCoach: true,
  });
  // The ring is already attached while another tab is showing, so the click below measures the
  // reveal of a prepared page and not its first build. The pause lets the start-up work finish.
  await expect(page.getByRole("button", { name: /^Pin 0,/ })).toBeVisible();
  await expect(page.getByTestId("compass-ring")).toBeAttached();
  await walker.wait(1000);

  // Timed within the page, so that the round trips between test and browser don't count. The loop
  // looks once per frame, which makes a frame the resolution of the figure.
  const openedAfterMs = await page.evaluate(async () => {
    const tab = document.querySelector<HTMLElement>('[role=tab][aria-label^="Compass"]')!;
    const ring = document.querySelector('[data-testid="compass-ring"]')!;
    const begin = performance.now();
    tab.click();
    while (!ring.checkVisibility({ opacityProperty: true, visibilityProperty: true })) {
      await new Promise(requestAnimationFrame);
    }
    return performance.now() - begin;
  });
  report({ name: "the compass with 20 pins opens", value: openedAfterMs, unit: "ms", goal: 300 });

  await walker.wait(1000);
  // Drops the renders caused by opening the page; those logged from here on belong to the turning.
  renders.length = 0;
  // Deliberately not awaited yet: the ten seconds of recording have to run while the walker turns
  // below.
  const recording = page.evaluate(async () => {
    const lengthsMs: number[] = [];
    const begin = performance.now();
    for (let last = begin; last < begin + 10_000;) {
      const now = await new Promise<number>(requestAnimationFrame);
      lengthsMs.push(now - last);
      last = now;
    }
    // Sorted ascending, the entry at 95% is a length that 19 of 20 frames don't exceed. With 600
    // frames it is index 570, so a few slow outliers don't decide the figure.
    return lengthsMs.toSorted((a, b) => a - b)[Math.floor(lengthsMs.length * 0.95)]!;
  });
  // Each target after the first lies 170° clockwise of the one before, and steps such as 340 to
  // 150 cross north, where the heading wraps from 359 to 0.
  for (const headingDeg of [170, 340, 150, 320, 130, 300, 110, 280]) {
    await walker.turnTo(headingDeg);
  }
  const slowMs = await recording;
  report({ name: "19 of 20 frames of the turning dial", value: slowMs, unit: "ms", goal: 17 });
  // The dial has to turn without the compass component rendering again; a single logged render
  // fails the test.
  expect(renders).toEqual([]);
});
