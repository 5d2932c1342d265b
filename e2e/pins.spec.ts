/*
 * Exercises the list of pins and the sheets opened from it with mouse, touch and keyboard. Each
 * test plants its pins as saved state, acts on rows found by their accessible names, and reads
 * order and distances back from those names. A test with a Walker has a position; one without it
 * shows notices or "No GPS". Where something must not happen, the test waits out the animation or
 * storage delay first, since an immediate check would pass too early.
 */
import { expect, type Page, test } from "@playwright/test";
import { layFinger, swipe, swipeUntil } from "./finger";
import { lookAwayAndBack } from "./lookAway";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const HERE = { latitude: 46.56, longitude: 7.89 };
const HUTS = { id: "huts", name: "Huts", color: "green", createdAt: 0, collapsed: false };
/**
 * A degree of latitude is about 111,195 m, so north(900) adds about 0.0081° and the pin is about
 * 900 m away.
 */
const north = (m: number) => ({ latitude: HERE.latitude + m / 111_195, longitude: HERE.longitude });

/** Longer than the debounce of the storage. */
const STORED_AFTER_MS = 1500;

/**
 * The comma ends the name, so "Hut 1" doesn't also find "Hut 12". The name goes into the pattern
 * unescaped and must not contain characters with a meaning there.
 */
const row = (page: Page, name: string) =>
  page.getByRole("button", { name: new RegExp(`^${name},`) });

/** Presses a pin until its editor opens. A busy page can take a long press of a fixed time for a tap. */
async function openEditor(page: Page, name: string): Promise<void> {
  // The button stays down until the dialog is there, so the length of the press adapts to the
  // page's speed.
  await row(page, name).hover();
  await page.mouse.down();
  await expect(page.getByRole("dialog", { name: "Edit location" })).toBeVisible();
  await page.mouse.up();
}

/** The names of the list, from top to bottom, headers included. */
async function listed(page: Page): Promise<string[]> {
  // Rows are recognised by what follows the name: a count of pins for headers, a distance or "No
  // GPS" for pins. The labels are read at once, without waiting for any to appear, so callers wait
  // for a row first or poll.
  const labels = await page
    .getByRole("button", { name: /, (\d+ pins?|[\d.]+ \w+|No GPS)/ })
    .evaluateAll((buttons) => buttons.map((button) => button.getAttribute("aria-label") ?? ""));
  // Keeps the part before the first comma, so "Huts, 2 pins" becomes "Huts". A name with a comma
  // would be cut short.
  return labels.map((label) => label.split(",")[0]!);
}

test("pins are found by distance, name, group and part of their name", async ({ page }) => {
  const walker = await Walker.start(page, { at: HERE });
  await openWithState(page, {
    groups: [HUTS],
    pins: [
      plantedPin("Zermatt", { ...north(900), groupId: "huts" }),
      plantedPin("Äsch", north(400)),
      plantedPin("Brig", { ...north(2500), groupId: "huts" }),
      plantedPin("Arolla", { ...north(100), favorite: true }),
    ],
  });
  await expect(row(page, "Äsch")).toBeVisible();
  // Favourites come first, then the group, then pins without one. Arolla appears only under the
  // favourites.
  expect(await listed(page)).toEqual(["Favorites", "Arolla", "Huts", "Zermatt", "Brig", "Äsch"]);

  // The label goes with the order before the press: pressing "date added" leads to the order by
  // name, and pressing "name" leads to the order by distance.
  await page.getByRole("button", { name: "Sort by date added" }).click();
  await page.getByRole("switch", { name: "Pin Groups" }).click();
  // Without groups the headers vanish. Äsch has to sort as if written with A, while a comparison
  // by character codes would put it after Zermatt.
  await expect.poll(() => listed(page)).toEqual(["Arolla", "Äsch", "Brig", "Zermatt"]);
  await page.getByRole("button", { name: "Sort by name" }).click();
  // The pins lie 100, 400, 900 and 2500 m away.
  const byDistance = ["Arolla", "Äsch", "Zermatt", "Brig"];
  await expect.poll(() => listed(page)).toEqual(byDistance);

  // Without a position of the last ten minutes only the distances disappear.
  await walker.loseSignal();
  // One second more than ten minutes, so the last position has just become too old.
  await page.clock.setFixedTime(Date.now() + 601_000);
  await lookAwayAndBack(page);
  await expect(row(page, "Brig")).toHaveAccessibleName("Brig, No GPS");
  // The old position no longer gives distances, but the order made with it has to stay.
  expect(await listed(page)).toEqual(byDistance);
  await page.getByRole("switch", { name: "Pin Groups" }).click();

  // A double click must fold the group once, not fold and unfold it.
  await page.getByRole("button", { name: /^Huts, 2 pins/ }).dblclick();
  await expect(row(page, "Brig")).toBeHidden();
  await page.waitForTimeout(STORED_AFTER_MS);
  await page.reload();
  // Waits for the list to be there, since Brig would also count as hidden on a page that is still
  // loading.
  await expect(row(page, "Äsch")).toBeVisible();
  await expect(row(page, "Brig")).toBeHidden();

  // The filter also finds pins in folded groups.
  await page.getByRole("button", { name: "Filter locations by name" }).click();
  const field = page.getByRole("textbox", { name: "Filter locations by name" });
  await expect(field).toBeFocused();
  // Capitals must find "Zermatt" too, which at this point sits in the folded group.
  await field.fill("ZER");
  await expect.poll(() => listed(page)).toEqual(["Zermatt"]);
  await field.fill("Zürich");
  await expect(page.getByText("No matches")).toBeVisible();
  // Going back closes the filter and must leave the list open.
  await page.goBack();
  await expect(field).toBeHidden();
  await expect(row(page, "Äsch")).toBeVisible();
});

test("the pins don't move when a notice disappears", async ({ page }) => {
  // No Walker is started, so the notice about the missing position appears.
  await openWithState(page, { pins: [plantedPin("Tent")] });
  const notice = page.getByRole("button", { name: "Collapse notice" });
  await expect(notice).toBeVisible();
  const place = await row(page, "Tent").boundingBox();
  await notice.click();
  await expect(notice).toBeHidden();
  expect(await row(page, "Tent").boundingBox()).toEqual(place);
});

test("the last pin isn't covered by a notice, and a new order begins at the top", async ({
  page,
}) => {
  const pins = Array.from({ length: 40 }, (_, index) => plantedPin(`Hut ${index + 1}`));
  await openWithState(page, { pins });
  const last = row(page, "Hut 40");
  const notice = page.getByRole("button", { name: "Collapse notice" });
  await expect(notice).toBeVisible();
  await expect(async () => {
    // The wheel scrolls what is under the pointer, so it is moved over the list. The whole block
    // is retried until the last row ends above the notice.
    await page.mouse.move(195, 400);
    await page.mouse.wheel(0, 5000);
    const { y, height } = (await last.boundingBox())!;
    expect(y + height).toBeLessThan((await notice.boundingBox())!.y);
  }).toPass();
  await page.getByRole("button", { name: /^Sort by/ }).click();
  await expect(row(page, "Hut 1")).toBeInViewport();
  await expect(last).not.toBeInViewport();
});

test("a pin is swiped to the trash and taken back, and another one made a favourite", async ({
  page,
}) => {
  // Without a position a banner would come and go above the rows.
  await Walker.start(page, { at: HERE });
  await openWithState(page, { pins: [plantedPin("Car"), plantedPin("Tent"), plantedPin("Boat")] });
  await expect(row(page, "Tent")).toBeVisible();

  // A swipe of 50 pixels is too short to delete. The pause after it gives a wrongly started
  // removal time to show.
  await swipe(row(page, "Tent"), -50);
  await page.waitForTimeout(600);
  await expect(row(page, "Tent")).toBeVisible();

  const undo = page.getByRole("button", { name: "Undo" });
  await swipeUntil(row(page, "Tent"), -120, undo);
  await expect(row(page, "Tent")).toBeHidden();
  // Only attachment is asked for, so the message may be there without being visible.
  await expect(page.getByRole("status").getByText("Tent moved to Trash")).toBeAttached();
  await undo.click();
  await expect(row(page, "Tent")).toBeVisible();
  // Undo must put the pin back in its old place between the others, not at the end.
  expect(await listed(page)).toEqual(["Car", "Tent", "Boat"]);

  // Swiping right makes a favourite, while swiping left, as above, moves to the trash.
  await swipeUntil(row(page, "Car"), 120, page.getByRole("button", { name: "Favorites, 1 pin" }));
  expect(await listed(page)).toEqual(["Favorites", "Car", "Tent", "Boat"]);
  // None of these gestures opened a pin.
  await expect(page.getByRole("dialog")).toHaveCount(0);
});

test("a long list doesn't scroll when a pin far down becomes a favourite", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  const pins = Array.from({ length: 30 }, (_, index) =>
    plantedPin(`Hut ${index + 1}`, { favorite: index === 0 }),
  );
  await openWithState(page, { pins });
  // Until there is a position, a notice may come and push the list down.
  const next = page.getByRole("button", { name: "Hut 13, 0 ft" });
  await next.scrollIntoViewIfNeeded();
  const { y } = (await next.boundingBox())!;
  const favorites = page.getByRole("button", { name: "Favorites, 2 pins" });
  await swipeUntil(row(page, "Hut 12"), 120, favorites);
  // Hut 12 leaves its place and gains one in the favourites, both above Hut 13, so that row must
  // end up at exactly the same height.
  await expect.poll(async () => (await next.boundingBox())!.y).toBe(y);
});

test("a long press opens a pin, and a swipe after it deletes nothing", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  // Every object has a member of this name, so the pin must not seem to have a trail.
  await openWithState(page, { pins: [plantedPin("Tent", { id: "constructor" })] });
  // Until there is a position, a notice may come and push the list down.
  const measured = page.getByRole("button", { name: /^Tent, ([\d.]+ \w+|Nearby)/ });
  const { x, y, width, height } = (await measured.boundingBox())!;
  // Starts near the right edge to leave room for a swipe to the left: the moves below go from 80%
  // to 10% of the width without lifting the finger.
  const finger = await layFinger(page, x + width * 0.8, y + height / 2);
  const sheet = page.getByRole("dialog", { name: "Edit location" });
  await expect(sheet).toBeVisible();
  for (const share of [0.7, 0.5, 0.3, 0.1]) await finger.moveTo(x + width * share);
  await finger.lift();
  // Longer than the animation of a deleted row.
  await page.waitForTimeout(600);
  await page.keyboard.press("Escape");
  await expect(sheet).toBeHidden();
  await expect(row(page, "Tent")).toBeVisible();
});

test("lifting the finger after a long press clicks nothing", async ({ page }) => {
  // Chromium sends no click after a long touch, but iPhones do.
  await page.addInitScript(() =>
    window.addEventListener("touchend", (event) => {
      // A lifted finger is no longer in touches, only in changedTouches.
      const { clientX, clientY } = event.changedTouches[0]!;
      // Looked up when the click is due, not when the finger lifts, so the click hits whatever
      // covers the row by then.
      const target = () => document.elementFromPoint(clientX, clientY) as HTMLElement;
      // The timeout lets all touchend handlers run first, so defaultPrevented is final. A handler
      // that prevents the default thereby suppresses the click, as in a browser.
      setTimeout(() => event.defaultPrevented || target().click());
    }),
  );
  await openWithState(page, { pins: [plantedPin("Tent")] });
  const { x, y, width, height } = (await row(page, "Tent").boundingBox())!;
  const finger = await layFinger(page, x + width / 2, y + height / 2);
  const sheet = page.getByRole("dialog", { name: "Edit location" });
  await expect(sheet).toBeVisible();
  await finger.lift();
  // Longer than the animation of a closing sheet.
  await page.waitForTimeout(600);
  // A click arriving after the lift could have closed the sheet, so it must still be open after
  // the pause.
  await expect(sheet).toBeVisible();
});

test("a pin can't be deleted while its trail is being recorded", async ({ page }) => {
  await openWithState(page, { pins: [plantedPin("Tent")], recordingTrailPinId: "Tent" });
  await openEditor(page, "Tent");
  const sheet = page.getByRole("dialog", { name: "Edit location" });
  // Shows that the sheet's buttons are there, so the missing trash button isn't just late.
  await expect(sheet.getByRole("button", { name: "Save" })).toBeVisible();
  await expect(sheet.getByRole("button", { name: "Move to Trash" })).toHaveCount(0);
  await page.keyboard.press("Escape");
  await expect(sheet).toBeHidden();
  // The same distance moves a pin to the trash in the test of swiping.
  await swipe(row(page, "Tent"), -120);
  await page.waitForTimeout(600);
  await expect(row(page, "Tent")).toBeVisible();
});

test("a double tap opens a pin once, and its sheet closes when the pin expires", async ({
  page,
}) => {
  const expiresAt = Date.now() + 3_600_000;
  await openWithState(page, { pins: [plantedPin("Tent", { expiresAt }), plantedPin("Car")] });
  // The full hour may still be shown, or minutes as soon as some time has passed.
  await expect(row(page, "Tent")).toHaveAccessibleName(/, (1h|\d+m) left$/);
  await row(page, "Tent").dblclick();
  const sheet = page.getByRole("dialog", { name: "Tent options" });
  await expect(sheet.getByText(/^Auto-deletes in \d+m$/)).toBeVisible();
  // Long enough for a second tap to close it.
  await page.waitForTimeout(600);
  await expect(sheet).toBeVisible();

  // One millisecond past the expiry. The time is only set, so coming back to the app is what has
  // to make it look.
  await page.clock.setFixedTime(expiresAt + 1);
  await lookAwayAndBack(page);
  await expect(sheet).toBeHidden();
  await expect(row(page, "Car")).toBeVisible();
});

test("everything about a pin can be changed while its altitude arrives", async ({ page }) => {
  let isReachable = false;
  // The flag is read for each request, so requests fail until the test sets it and succeed from
  // then on.
  await page.route("**/v1/**", (route) =>
    isReachable
      ? route.fulfill({ json: { status: "OK", results: [{ elevation: 1534 }] } })
      : route.abort(),
  );
  await openWithState(page, {
    groups: [HUTS],
    pins: [plantedPin("Tent", { ...HERE, altitudePending: true, notes: "Old notes" })],
    pendingAltitudePinIds: ["Tent"],
  });
  await row(page, "Tent").click();
  await page.getByRole("button", { name: "Edit", exact: true }).click();
  const sheet = page.getByRole("dialog", { name: "Edit location" });
  // Typed before the altitude arrives, to see below that its arrival doesn't replace unsaved text.
  await sheet.getByLabel("Location name").fill("Hut");
  isReachable = true;
  await lookAwayAndBack(page);
  // 1534 m are 5032.8 ft, and the expected 5035 ft fits a rounding to steps of five.
  await expect(sheet.getByText("5035 ft")).toBeVisible();
  await expect(sheet.getByLabel("Location name")).toHaveValue("Hut");

  await sheet.getByRole("button", { name: "Favorite" }).click();
  await sheet.getByRole("button", { name: /^Group/ }).click();
  await sheet.getByRole("radio", { name: "Huts" }).click();
  await sheet.getByRole("switch", { name: "Temporary" }).click();
  await sheet.getByRole("tab", { name: "Notes" }).click();
  await sheet.getByLabel("Location notes").fill("");
  await sheet.getByRole("tab", { name: "Photo" }).click();
  await sheet.getByRole("radio", { name: "Campfire" }).click();
  // The second click of the pair must do no harm while the sheet closes.
  await sheet.getByRole("button", { name: "Save" }).dblclick();
  await expect(sheet).toBeHidden();
  // A little less than a day remains once the pin is saved, so 23 whole hours are shown. Without a
  // Walker there is no distance.
  await expect(row(page, "Hut")).toHaveAccessibleName("Hut, No GPS, 23h left");
  await expect(row(page, "Hut").getByText("23h left")).toBeVisible();

  // Unsaved text is discarded.
  await openEditor(page, "Hut");
  await sheet.getByLabel("Location name").fill("Nothing");
  await sheet.getByRole("switch", { name: "Temporary" }).click();
  await sheet.getByRole("button", { name: "Cancel" }).click();
  await expect(sheet).toBeHidden();
  // Had the cancelled change been kept by mistake, it would be stored by now and show after the
  // reload.
  await page.waitForTimeout(STORED_AFTER_MS);
  await page.reload();
  await expect(row(page, "Hut").getByText("23h left")).toBeVisible();
});

test("a pin is shared as a text, and comes back from the trash", async ({ page, context }) => {
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  await openWithState(page, { pins: [plantedPin("Tent", HERE)] });
  await row(page, "Tent").click();
  await page.getByRole("button", { name: "Share" }).click();
  await expect(page.getByRole("status").getByText("Coordinates copied")).toBeAttached();
  // The whole text must match, including the empty line before the link and the coordinates padded
  // to five decimals.
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(
    [
      "Tent",
      "46.56000, 7.89000",
      "8FR9HV6R+222",
      "",
      "https://maps.google.com/?q=46.56000,7.89000(Tent)",
    ].join("\n"),
  );

  await openEditor(page, "Tent");
  await page.getByRole("dialog").getByRole("button", { name: "Move to Trash" }).click();
  await expect(page.getByText("No pins yet")).toBeVisible();
  // Also while the message about the copied text is shown.
  await page.getByRole("button", { name: "Undo" }).click({ trial: true, timeout: 2000 });
  await page.getByRole("tab", { name: /^Settings/ }).click();
  await page.getByRole("button", { name: "Trash, 1 pin" }).click();
  await page.getByRole("button", { name: /^Tent, .*, in Trash/ }).click();
  await page.getByRole("button", { name: "Restore" }).click();
  await expect(page.getByText("Trash is empty")).toBeVisible();
  await page.getByRole("button", { name: "Back" }).click();
  await page.getByRole("tab", { name: /^Locations/ }).click();
  await expect(row(page, "Tent")).toBeVisible();
});
