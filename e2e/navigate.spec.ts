/*
 * Checks the guidance to a pin through the browser, with the position and heading supplied by the
 * test and the result read from the readout's label and the arrow's transform. Expected directions
 * follow from geometry: a position is chosen by its bearing from the tent, and the tent then lies
 * the opposite way. Most of the tests plant their pins as saved state, while the first marks one
 * in the app itself. A position source or simulated sensor is set up before the app opens. Two
 * functions run inside the page and therefore can't use anything from this module.
 */
import { expect, type Page, test } from "@playwright/test";
import { destinationPoint, distanceBetween } from "@/geo/geodesy";
import { report } from "../bench/lib/figures";
import { watchDraws } from "./draws";
import { markFirstPin, readMagnetNotice } from "./markPin";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const TENT = { latitude: 46.5601, longitude: 7.8912 };
const ACCURACY_M = 4;
/**
 * Keys are the unit words of the readout's label. A word missing here becomes NaN in
 * readDirections, so a comparison with it fails instead of passing by chance.
 */
const UNITS_M: Record<string, number> = { feet: 0.3048, miles: 1609, meters: 1, kilometers: 1000 };
/**
 * The bearing runs from the tent to the walker, so the way back is the opposite one. At from(180,
 * 300) the tent lies due north: 12 o'clock when heading 0, 9 o'clock when heading 90.
 */
const from = (bearingDeg: number, distanceM: number) =>
  destinationPoint(TENT.latitude, TENT.longitude, bearingDeg, distanceM);

async function navigateToTent(page: Page): Promise<void> {
  await page.getByRole("button", { name: /^(New, )?Tent/ }).click();
  // Without exact, Playwright also accepts names that merely contain the word, such as "Navigate
  // to trail start".
  await page.getByRole("button", { name: "Navigate", exact: true }).click();
}

/** Opens the guidance with a pin that is saved already. */
async function openNavigationToTent(page: Page): Promise<void> {
  await openWithState(page, { pins: [plantedPin("Tent", TENT)], hasSeenMagnetNotice: true });
  await navigateToTent(page);
}

/** Distance and direction from the readout's label. */
async function readDirections(page: Page): Promise<{ distanceM: number; turnDeg: number }> {
  const readout = page.getByRole("button", { name: /o'clock$/ });
  // The short timeout makes a missing readout throw soon, so that a surrounding toPass can try
  // again.
  const words = (await readout.getAttribute("aria-label", { timeout: 2000 })) ?? "";
  // "1.0 miles to the left, 9 o'clock" gives "1.0", "miles" and "9". Words that don't match leave
  // all three undefined, and both results become NaN.
  const [, value, unit, hour] = /^([\d.]+) (\w+) .* (\d+) o'clock$/.exec(words) ?? [];
  // An hour stands for 30° clockwise from straight ahead: 9 o'clock is a turn of 270°, and 12
  // o'clock is 360°, which the caller's modulo reduces to no turn.
  return {
    distanceM: Number(value) * (UNITS_M[unit ?? ""] ?? Number.NaN),
    turnDeg: Number(hour) * 30,
  };
}

test("distance and direction lead back to a pin, without a network", async ({ page }) => {
  const walker = await Walker.start(page, { at: TENT, accuracyM: ACCURACY_M, headingDeg: 200 });
  await markFirstPin(page, "Tent");
  await walker.walkTo(from(200, 160), { speedMps: 100 });
  // The test's own record of where the walker is. It is updated with each leg and is what the
  // readout is measured against.
  let at = from(150, 300);
  await walker.walkTo(at, { speedMps: 100 });
  // From here the tent lies at about 330°, so it is about 255° clockwise of this heading, between
  // 8 and 9 o'clock.
  let headingDeg = 75;
  await walker.turnTo(headingDeg);
  // The navigate screen has to open without a network, also for the first time.
  await page.context().setOffline(true);
  await navigateToTent(page);
  await readMagnetNotice(page);
  await expect(page.getByRole("heading", { name: "Finding Tent" })).toBeFocused();

  const arrival = page.getByText("You're here").filter({ visible: true });
  // Each leg covers 80% of the distance shown. Even with a direction 15° off, about 31% remains,
  // so 300 m shrinks to roughly 92, 28, 9 and 3 m, and six legs leave some to spare.
  for (let leg = 0; leg < 6; leg++) {
    // Far away, positions come every two seconds.
    await expect(async () => {
      if (await arrival.first().isVisible()) return;
      const leftM = distanceBetween(at, TENT);
      const { distanceM } = await readDirections(page);
      // A quarter of the true distance is allowed, but at least 8 m. After a leg from 300 m to 60
      // m the limit is 15 m, so a readout still showing 300 m is refused and the next leg isn't
      // planned with it.
      expect(Math.abs(distanceM - leftM)).toBeLessThan(Math.max(leftM / 4, 2 * ACCURACY_M));
    }).toPass();
    // The return above ends only the retried callback, so arrival has to be asked for again to
    // leave the loop.
    if (await arrival.first().isVisible()) break;
    const { distanceM, turnDeg } = await readDirections(page);
    // The clock direction is relative to the current heading, so it is added to it: 75° and 9
    // o'clock give 345°.
    headingDeg = (headingDeg + turnDeg) % 360;
    await walker.turnTo(headingDeg);
    at = destinationPoint(at.latitude, at.longitude, headingDeg, distanceM * 0.8);
    await walker.walkTo(at, { speedMps: 100 });
  }
  await expect(arrival.first()).toBeVisible();
  // The message alone could come too early, so the true position must also be within 8 m of the
  // tent.
  expect(distanceBetween(at, TENT)).toBeLessThanOrEqual(2 * ACCURACY_M);

  await page.getByRole("button", { name: "Close navigation" }).click();
  await expect(page.getByRole("button", { name: "Actions" })).toBeVisible();
});

function arrowDeg(page: Page): Promise<number> {
  return page.getByTestId("navigation-arrow").evaluate((arrow) => {
    // The computed style includes a running transition, so this is the angle on screen at this
    // moment. In a rotation matrix a is the cosine and b the sine. Clockwise is positive, so an
    // arrow pointing left gives -90.
    const { a, b } = new DOMMatrix(getComputedStyle(arrow).transform);
    return (Math.atan2(b, a) * 180) / Math.PI;
  });
}

/** Runs in the page. Records the time and the angle of the arrow for each frame. */
function recordFrames(durationMs: number): Promise<{ atMs: number; arrowDeg: number }[]> {
  // Looked up once, so the arrow must be on the screen before the recording starts. The angle is
  // worked out here again because Playwright sends only this function's source to the page, where
  // arrowDeg doesn't exist.
  const arrow = document.querySelector('[data-testid="navigation-arrow"]')!;
  const frames: { atMs: number; arrowDeg: number }[] = [];
  return new Promise((resolve) => {
    const startMs = performance.now();
    // The timestamp of a frame is on the same clock as performance.now(), which lets the test
    // compare it with a time it takes itself.
    requestAnimationFrame(function record(nowMs) {
      const { a, b } = new DOMMatrix(getComputedStyle(arrow).transform);
      frames.push({ atMs: nowMs, arrowDeg: (Math.atan2(b, a) * 180) / Math.PI });
      if (nowMs - startMs < durationMs) requestAnimationFrame(record);
      else resolve(frames);
    });
  });
}

test("the arrow follows a turn at sixty frames a second", { tag: "@speed" }, async ({ page }) => {
  const start = { at: from(180, 300), accuracyM: ACCURACY_M, headingDeg: 0 };
  const walker = await Walker.start(page, start);
  await openNavigationToTent(page);
  await expect(page.getByRole("button", { name: /ahead, 12 o'clock$/ })).toBeVisible();

  // Not awaited yet: the recording has to run while the walker turns.
  const recording = page.evaluate(recordFrames, 10_000);
  await walker.turnTo(90);
  // Taken from the page's clock, not Node's, to be comparable with the frames' times. It is read
  // after turnTo has resolved.
  const turnedAtMs = await page.evaluate(() => performance.now());
  // Leaves the arrow alone well past the 0.8 s at which its angle is judged. The turns after it
  // add more movement for the frame times.
  await walker.wait(3000);
  for (const headingDeg of [200, 320, 60, 0]) await walker.turnTo(headingDeg);
  const frames = await recording;

  // Facing east with the tent in the north, the arrow belongs at -90°, so adding 90 gives its
  // error: -84° is 6° off.
  const offDegAfter = (ms: number) =>
    Math.abs(frames.find(({ atMs }) => atMs >= turnedAtMs + ms)!.arrowDeg + 90);
  // After slice(1), index i refers to the frame before, so each entry is the time between two
  // neighbouring frames.
  const lengthsMs = frames.slice(1).map(({ atMs }, i) => atMs - frames[i]!.atMs);
  lengthsMs.sort((a, b) => a - b);
  const name = "arrow's distance from its place, 0.8 s after a quarter turn";
  report({ name, value: offDegAfter(800), unit: "°", goal: 10 });
  // The 95th percentile: of 600 sorted lengths it takes index 570. A frame at 60 Hz lasts 16.7 ms,
  // hence the goal of 17.
  const slowMs = lengthsMs[Math.floor(lengthsMs.length * 0.95)]!;
  report({ name: "19 of 20 frames of the turning arrow", value: slowMs, unit: "ms", goal: 17 });
});

test("the arrow turns with the phone without a render of the screen", async ({ page }) => {
  const draws = await watchDraws(page);
  const start = { at: from(180, 300), accuracyM: ACCURACY_M, headingDeg: 0 };
  const walker = await Walker.start(page, start);
  await openNavigationToTent(page);
  await expect(page.getByRole("button", { name: /ahead, 12 o'clock$/ })).toBeVisible();
  // After 10 s, the screen renders once, since a weak signal would be shown from then on.
  await walker.wait(11_000);
  // Discards the draws up to now, so that the check below sees only those from the small turns.
  await draws.take();
  // Swings 10° to either side of north, so the tent stays ahead while the arrow moves.
  for (const headingDeg of [10, 350, 10]) await walker.turnTo(headingDeg, { degPerS: 30 });
  await expect.poll(async () => Math.abs((await arrowDeg(page)) + 10)).toBeLessThan(2);
  expect(await draws.take()).toEqual([]);
  // The counter-check: a quarter turn changes the direction in words, so draws must be reported.
  // Otherwise an empty list above would prove nothing.
  await walker.turnTo(90);
  await expect.poll(async () => (await draws.take()).length).toBeGreaterThan(0);
});

test("without a signal the last distance and arrow stay, with their age", async ({ page }) => {
  // Has to come before the app loads, so that its timers and dates run on the clock that is moved
  // forward below.
  await page.clock.install();
  const start = { at: from(180, 1609), accuracyM: ACCURACY_M, headingDeg: 90 };
  const walker = await Walker.start(page, start);
  await openNavigationToTent(page);
  const readout = page.getByRole("button", { name: "1.0 miles to the left, 9 o'clock" });
  await expect(readout).toBeVisible();
  await walker.loseSignal();
  // Two steps, since the last position may still be delivered in the first one.
  for (const silentMs of [20_000, 1_200_000]) await page.clock.fastForward(silentMs);
  // Both steps add up to 1220 s, which is 20 minutes and 20 seconds.
  await expect(page.getByRole("status").filter({ hasText: /^Updated 20m ago$/ })).toBeVisible();
  await expect(page.getByLabel(/^Weak GPS signal/).first()).toBeVisible();
  await expect(readout).toBeVisible();
  // The compass still works without a position, so facing the tent must bring the arrow to 0°.
  await walker.turnTo(0);
  await expect.poll(async () => Math.abs(await arrowDeg(page))).toBeLessThan(2);
});

test("without a compass there is no direction; without permission there is no distance", async ({
  page,
  context,
}) => {
  // No Walker here: position and permission come straight from the browser context, and nothing
  // supplies a heading.
  await context.grantPermissions(["geolocation"]);
  await context.setGeolocation({ ...from(180, 1609), accuracy: ACCURACY_M });
  await openNavigationToTent(page);
  // The exact name proves that no direction follows the distance.
  const distance = page.getByRole("button", { name: "1.0 miles", exact: true });
  await expect(distance).toBeVisible();
  const reason = page.getByText("Motion access denied. Enable it in Settings.");
  await expect(reason.filter({ visible: true })).toBeVisible();

  await context.clearPermissions();
  await expect(page.getByText("Location access denied", { exact: true })).toBeVisible();
  await expect(distance).toBeHidden();
  await context.grantPermissions(["geolocation"]);
  await expect(distance).toBeVisible();
});

test("a URL opens the guidance to a pin or a place, also after a reload", async ({ page }) => {
  await Walker.start(page, { at: from(180, 1609), accuracyM: ACCURACY_M, headingDeg: 90 });
  await openWithState(page, {
    pins: [plantedPin("Tent", TENT)],
    hasSeenMagnetNotice: true,
  });
  const readout = page.getByRole("button", { name: "1.0 miles to the left, 9 o'clock" });
  await page.goto("/navigate?pinId=Tent");
  await expect(readout).toBeVisible();
  await page.reload();
  await expect(readout).toBeVisible();

  const { latitude, longitude } = from(90, 3218);
  await page.goto(`/navigate?placeLat=${latitude}&placeLng=${longitude}&placeName=Spring`);
  await expect(page.getByRole("heading", { name: "Finding Spring" })).toBeVisible();
  // The walker is 1609 m south of the tent and the place 3218 m east of it. That makes about 3598
  // m, or 2.2 miles, at a bearing of about 63°, which is 27° left of the heading and still counts
  // as ahead.
  await expect(page.getByRole("button", { name: /^2.2 miles ahead/ })).toBeVisible();

  // A latitude that is no number, given twice, together with the id of a pin that doesn't exist,
  // must end in a message.
  await page.goto("/navigate?placeLat=north&placeLat=47&placeLng=8&pinId=gone");
  await expect(page.getByText("Pin not found")).toBeVisible();
  // The previous entry in the history is the guidance to Spring, yet this button has to lead to
  // the list.
  await page.getByRole("button", { name: "Go back" }).click();
  await expect(page.getByRole("button", { name: /^Tent/ })).toBeVisible();
  await page.goto("/no/such/place");
  await expect(page.getByRole("button", { name: /^Tent/ })).toBeVisible();
});

test("the notes of a pin can be read and copied during guidance", async ({ page, context }) => {
  await Walker.start(page, { at: from(180, 300), accuracyM: ACCURACY_M });
  await context.grantPermissions(["geolocation", "clipboard-write", "clipboard-read"]);
  const notes = "The key lies under the stone. See www.example.org";
  // Longer than a line.
  const name = "Donaudampfschifffahrtsgesellschaft";
  const pins = [plantedPin(name, { ...TENT, notes })];
  await openWithState(page, { pins, hasSeenMagnetNotice: true });
  await page.goto(`/navigate?pinId=${name}`);
  const open = page.getByRole("button", { name: "Open notes for this location" });
  // The whole button must be in view, which a long name in the heading could prevent.
  await expect(open).toBeInViewport({ ratio: 1 });
  await open.click();
  const sheet = page.getByRole("dialog", { name: "Location notes" });
  await expect(sheet.getByRole("link", { name: "Open www.example.org" })).toBeVisible();
  await sheet.getByRole("button", { name: "Copy notes" }).click();
  await expect(sheet.getByText("Notes copied")).toBeVisible();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(notes);
});

/** Runs in the page. Simulates Safari, which allows the compass only after a press. */
function simulateSafari() {
  const page = window as unknown as Record<string, unknown>;
  // With both globals gone, feature detection finds only the plain deviceorientation event.
  delete page["AbsoluteOrientationSensor"];
  delete page["ondeviceorientationabsolute"];
  let isPressed = false;
  // Listens in the capture phase, so the flag is set before handlers further down the page run.
  window.addEventListener("pointerdown", () => (isPressed = true), true);
  // The timeout keeps the flag up until the click's own handlers have finished, since they are the
  // ones that may ask for permission.
  window.addEventListener("click", () => setTimeout(() => (isPressed = false)));
  const reading = { beta: 20, gamma: 0, webkitCompassHeading: 87, webkitCompassAccuracy: 8 };
  Object.assign(DeviceOrientationEvent, {
    requestPermission: async () => {
      if (!isPressed) throw new Error("Not in a press");
      // Readings begin only after permission was granted. With a heading of 87° and the tent due
      // north, the direction is 273° clockwise, which is 9 o'clock.
      const tell = () =>
        window.dispatchEvent(Object.assign(new Event("deviceorientation"), reading));
      setInterval(tell, 50);
      return "granted";
    },
  });
}

test("in Safari a press allows the compass", async ({ page, context }) => {
  await context.grantPermissions(["geolocation"]);
  await context.setGeolocation({ ...from(180, 1609), accuracy: ACCURACY_M });
  await page.addInitScript(simulateSafari);
  await openWithState(page, { pins: [plantedPin("Tent", TENT)], hasSeenMagnetNotice: true });
  await page.goto("/navigate?pinId=Tent");
  await expect(page.getByRole("button", { name: "1.0 miles", exact: true })).toBeVisible();
  await page.getByRole("button", { name: "Allow the compass" }).click();
  await expect(page.getByRole("button", { name: /to the left, 9 o'clock$/ })).toBeVisible();
});

test("in Safari the map turns once it follows the user", async ({ page, context }) => {
  await context.grantPermissions(["geolocation"]);
  await context.setGeolocation({ ...TENT, accuracy: ACCURACY_M });
  await page.addInitScript(simulateSafari);
  await openWithState(page, { lastTab: "map" });
  // This click must also obtain the compass, because requestPermission rejects outside a press.
  await page.getByRole("button", { name: "Follow my position" }).click();
  await expect(page.getByRole("button", { name: "North up" })).toBeVisible();
});

test("the buttons of a trail don't cover the declination", async ({ page }) => {
  await Walker.start(page, { at: from(180, 300), accuracyM: ACCURACY_M });
  // The metres double as timestamps, so the two points fit the trail's startedAt of 0 and endedAt
  // of 300.
  const points = [0, 300].map((metres) => ({ ...from(180, metres), t: metres, accuracy: 5 }));
  await openWithState(page, {
    northMode: "magnetic",
    showHeadingDetails: true,
    hasSeenMagnetNotice: true,
    pins: [plantedPin("Tent", { ...TENT, id: "tent" })],
    trails: { tent: { pinId: "tent", points, startedAt: 0, endedAt: 300, intervalM: 3 } },
  });
  await page.goto("/navigate?pinId=tent");
  const label = (await page.getByText(/^\d\.\d°$/).boundingBox())!;
  const button = page.getByRole("button", { name: "Navigate to trail start" });
  // The right edge of the declination must end before the left edge of the button.
  expect(label.x + label.width).toBeLessThan((await button.boundingBox())!.x);
});
