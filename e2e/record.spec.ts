/*
 * Checks the recording of a trail in the page, with a simulated walker as the source of positions.
 * The first test goes the whole way from the action button through the live map to the saved pin.
 * The others stop at one delicate moment: the open question about the location, the focus in a
 * dialog, or the warning about a weak signal. Scripts, clocks and locations are prepared before
 * the state is opened, because the app would otherwise start without them.
 */
import { expect, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import { askForLocation } from "./locationQuestion";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const START = { latitude: 46.56, longitude: 7.89 };
/**
 * The bearing 0 points north, so north(120) lies 120 m from the start, which the app later shows
 * as 0.1 km.
 */
const north = (metres: number) => destinationPoint(START.latitude, START.longitude, 0, metres);

test("a trail is recorded, shown on its live map and saved with its pin", async ({ page }) => {
  const walker = await Walker.start(page, { at: START });
  // Recording has to start without a signal; the walker finds it only after the live map is
  // offered.
  await walker.loseSignal();
  // A busy browser changes its address well after the app has left a page.
  await page.addInitScript(() => {
    // Bound to its object, because a timer would call the bare function without history as its
    // receiver, and browsers reject that.
    const go = history.go.bind(history);
    history.go = (steps) => void setTimeout(go, 300, steps);
  });
  await openWithState(page, { unitSystem: "metric" });
  // The handle refers to the array inside the page, so reading it later also shows the requests
  // made since. The wrapper must be in place before recording starts, and it passes each request
  // on to the real method.
  const locks = await page.evaluateHandle(() => {
    const requested: unknown[] = [];
    const { request } = WakeLock.prototype;
    WakeLock.prototype.request = function (type) {
      requested.push(type);
      return request.call(this, type);
    };
    return requested;
  });
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Record trail" }).click();
  const note = page.getByRole("dialog", { name: "Keep this page open" });
  await note.getByRole("button", { name: "Continue" }).click();
  await expect(page.getByRole("status").getByText("Record trail, on")).toBeAttached();
  await expect(page.getByRole("button", { name: "Recording trail from New Trail" })).toBeVisible();
  // The display stays on, or the recording would pause.
  await expect.poll(() => locks.jsonValue()).toContain("screen");
  walker.findSignal();
  await walker.walkTo(north(120), { speedMps: 10 });
  await page.getByRole("button", { name: "Recording trail from New Trail" }).click();
  await expect(page.getByText("Recording trail · 0.1 km").last()).toBeVisible();
  await expect(page).toHaveTitle("Recording trail · Pellmora");
  // A double tap must not close the dialog that the first tap opens.
  await page.getByRole("button", { name: "Stop and save" }).dblclick();
  await page.getByRole("dialog").getByRole("button", { name: "Stop", exact: true }).click();
  await expect(page.getByRole("button", { name: /^New, New Trail, trail 0\.1 km/ })).toBeVisible();
  await expect(page.getByRole("heading", { name: "Pellmora" })).toBeFocused();
});

test("the record button waits for the answer about the location", async ({ page }) => {
  await Walker.start(page, { at: START });
  // The question stays open until allowLocation is called. That happens after the press, so the
  // app must remember that recording was wanted.
  const allowLocation = await askForLocation(page);
  await openWithState(page, { hasSeenPageRecordingNote: true });
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Record trail" }).click();
  await allowLocation();
  await expect(page.getByRole("button", { name: /Recording trail from/ })).toBeVisible();
});

test("the next question of a dialog gets the focus, not one of its answers", async ({ page }) => {
  await Walker.start(page, { at: START });
  await openWithState(page, { pins: [plantedPin("Tent")] });
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Record trail" }).click();
  await page.getByRole("button", { name: "Continue" }).press("Enter");
  // Only the focused element is matched. An answer button wouldn't contain the text of the
  // question, so this fails if the focus lands on one.
  await expect(page.locator(":focus")).toContainText("Start from this pin?");
});

test("the warning about a weak signal keeps its accuracy when the signal improves", async ({
  page,
  context,
}) => {
  // Installed before the app loads, so that its timers follow the clock that is moved forward by
  // 26 seconds below.
  await page.clock.install();
  const walker = await Walker.start(page, { at: START, accuracyM: 45 });
  await openWithState(page, { unitSystem: "metric", hasSeenPageRecordingNote: true });
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Record trail" }).click();
  const pill = page.getByRole("button", { name: /^Recording trail from/ });
  await expect(pill).toBeVisible();
  await page.clock.fastForward(26_000);
  const warning = page.getByRole("dialog", { name: "Weak GPS signal" });
  await expect(warning).toContainText("about 45 m");
  await walker.loseSignal();
  // Moves of 20 m with three seconds between them make about 6.7 m/s.
  for (const metres of [20, 40]) {
    await context.setGeolocation({ ...north(metres), accuracy: 5 });
    // A faster move would count as a GPS spike.
    await walker.wait(3000);
  }
  // The two accurate positions lie 20 m apart, and the pill shows that length. By then the
  // accuracy is 5 m, but the open warning must still name the 45 m that caused it.
  await expect(pill).toContainText("20 m");
  await expect(warning).toContainText("about 45 m");
});
