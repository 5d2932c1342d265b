/*
 * Follows the form for a new location from the first start of the app to the saved pin. Reloading
 * or closing the page stands for the browser ending it, and lookAway for the user switching to
 * something else, after which a changed form must come back. Other tests replace browser functions
 * before the app starts, to make photos slow, unreadable or impossible to store. Several end by
 * pressing "Actions", which works only if no form has opened over it.
 */
import { expect, type FileChooser, type Locator, type Page, test } from "@playwright/test";
import { askForLocation } from "./locationQuestion";
import { lookAway, lookAwayAndBack, setVisibility } from "./lookAway";
import { Walker } from "./walker";

const HUT = { latitude: 46.5601, longitude: 7.8912 };
/**
 * An empty drawing with nothing but a size: it counts as 3000 by 4000 pixels without a big file in
 * the project.
 */
const LARGE_PHOTO = {
  name: "photo.svg",
  mimeType: "image/svg+xml",
  buffer: Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="3000" height="4000" />'),
};

/** Opens the app for the first time and skips the onboarding. */
async function openForTheFirstTime(page: Page): Promise<void> {
  await page.goto("/");
  await expect(page.getByRole("heading", { name: "Find your way back" })).toBeVisible();
  // A double tap counts once.
  await page.getByRole("button", { name: "Next" }).dblclick();
  // Two counted taps would have gone past this page.
  await expect(page.getByRole("heading", { name: "Mark any spot" })).toBeVisible();
  await page.getByRole("button", { name: "Skip" }).click();
}

async function openNewPin(page: Page): Promise<void> {
  // Hidden elements are included, since otherwise the locator would find nothing and the check
  // below would pass even if the button were merely named differently.
  const folded = page.getByRole("button", { name: "Mark location", includeHidden: true });
  // It can't be reached by keyboard, either.
  await expect(folded.first()).toBeHidden();
  // The second click must not fold the menu again, or the next line would find no button.
  await page.getByRole("button", { name: "Actions" }).dblclick();
  await page.getByRole("button", { name: "Mark location" }).click();
}

async function openCamera(page: Page, sheet: Locator): Promise<FileChooser> {
  await sheet.getByRole("tab", { name: "Photo" }).click();
  // The wait begins before the click and is awaited only afterwards; begun later, it could miss
  // the event. The chooser is returned unanswered, so that a test can delay the photo or never
  // deliver it.
  const chooser = page.waitForEvent("filechooser");
  await sheet.getByRole("button", { name: "Take a photo of this location" }).click();
  return chooser;
}

async function takePhoto(
  page: Page,
  sheet: Locator,
  file: Parameters<FileChooser["setFiles"]>[0] = "assets/carbon-fiber.png",
): Promise<void> {
  await (await openCamera(page, sheet)).setFiles(file);
}

test("a spot is marked, and is still there when the app was closed a moment later", async ({
  page,
  context,
}) => {
  await Walker.start(page, { at: HUT, accuracyM: 7 });
  await openForTheFirstTime(page);
  await openNewPin(page);

  const sheet = page.getByRole("dialog", { name: "New location" });
  const name = sheet.getByLabel("Location name");
  await name.focus();
  // Inserts the text in one go, as a paste does, instead of 100,000 key presses. The field must
  // cut it to 200 characters.
  await page.keyboard.insertText("x".repeat(100_000));
  await expect(name).toHaveValue("x".repeat(200));
  await name.fill("Mountain hut");
  await sheet.getByRole("button", { name: /^Group/ }).click();
  await sheet.getByRole("radio", { name: "New group" }).click();
  await sheet.getByLabel("Group name").fill("Huts");
  await sheet.getByRole("radio", { name: "Green" }).click();
  // "Save" creates the group, too.
  await sheet.getByRole("tab", { name: "Notes" }).click();
  await sheet.getByLabel("Location notes").fill("Key under the stone");
  await sheet.getByRole("tab", { name: "Photo" }).click();
  await sheet.getByRole("tab", { name: "Activities icons" }).click();
  await sheet.getByRole("radio", { name: "Tent" }).click();
  // A double click on "Save" must still create one pin, which the count after reopening confirms.
  await sheet.getByRole("button", { name: /^Save Location with/ }).dblclick();
  await expect(sheet).toBeHidden();
  // Closed as soon as the sheet is gone, so whatever the app hasn't stored by then is lost. The
  // new page shares the context's storage but none of the old page's memory.
  await page.close();

  const again = await context.newPage();
  await again.goto("/");
  const row = again.getByRole("button", { name: /^(New, )?Mountain hut/ });
  await expect(row).toHaveCount(1);
  await expect(again.getByRole("button", { name: /Huts, 1 pin/ })).toBeVisible();
  await row.click();
  await again.getByRole("button", { name: "Edit" }).click();
  await expect(again.getByLabel(/^Elevation for Mountain hut is [\d,]+ ft$/)).toBeVisible();
  await again.getByRole("tab", { name: "Notes" }).click();
  await expect(again.getByLabel("Location notes")).toHaveValue("Key under the stone");
});

test("a photo survives a reload, and a pin at pasted coordinates needs no signal", async ({
  page,
  context,
}) => {
  await context.grantPermissions(["clipboard-read", "clipboard-write", "geolocation"]);
  // A large photo loads slowly: "Save" is pressed before, and the name typed afterwards.
  await page.addInitScript(() => {
    // The original is kept, because the replacement calls it once the page receives a "loaded"
    // event. The replacement is a plain function and not an arrow function, so that "this" is the
    // image being decoded.
    const { decode } = HTMLImageElement.prototype;
    HTMLImageElement.prototype.decode = async function () {
      await new Promise((resolve) => window.addEventListener("loaded", resolve));
      return decode.call(this);
    };
  });
  await openForTheFirstTime(page);
  await openNewPin(page);
  const sheet = page.getByRole("dialog", { name: "New location" });
  await page.evaluate(() => navigator.clipboard.writeText("nowhere"));
  await sheet.getByRole("button", { name: "Paste Coordinates" }).click();
  await expect(sheet.getByText("Clipboard doesn't contain valid coordinates")).toBeVisible();
  await page.evaluate(() => navigator.clipboard.writeText("46.56010, 7.89120"));
  // The button has to be back after the error before it can be pressed a second time.
  await expect(sheet.getByRole("button", { name: "Paste Coordinates" })).toBeVisible();
  await sheet.getByRole("button", { name: "Paste Coordinates" }).click();
  await expect(sheet.getByText("46.56010, 7.89120")).toBeVisible();

  await takePhoto(page, sheet, LARGE_PHOTO);
  // The photo is still being decoded, so this press can't finish yet. The name is typed after it,
  // and the event below lets the decoding go on; the sheet must then close by itself and keep the
  // late name.
  await sheet.getByRole("button", { name: "Save Location" }).click();
  await sheet.getByRole("tab", { name: "Details" }).click();
  await sheet.getByLabel("Location name").fill("Hut");
  await page.evaluate(() => window.dispatchEvent(new Event("loaded")));
  await expect(sheet).toBeHidden();

  await page.reload();
  const row = page.getByRole("button", { name: /^(New, )?Hut/ });
  await expect(row.locator("img")).toBeVisible();
  // Large photos are stored smaller.
  await expect(row.locator("img")).toHaveJSProperty("naturalHeight", 2048);
});

test("a large photo stays as it is if the browser hides what a canvas shows", async ({ page }) => {
  await Walker.start(page, { at: HUT, accuracyM: 5 });
  await page.addInitScript(() => {
    // Whatever was drawn, reading the canvas gives white, opaque pixels, like a browser that
    // protects against fingerprinting. The app must notice and keep the original, so the height
    // stays 4000 instead of 2048.
    CanvasRenderingContext2D.prototype.getImageData = (_x, _y, width, height) => {
      const white = new ImageData(width, height);
      white.data.fill(255);
      return white;
    };
  });
  await openForTheFirstTime(page);
  await openNewPin(page);
  const sheet = page.getByRole("dialog", { name: "New location" });
  await takePhoto(page, sheet, LARGE_PHOTO);
  await sheet.getByRole("button", { name: /^Save Location with/ }).click();
  // A pin saved without a name is listed as "Location".
  const photo = page.getByRole("button", { name: /^(New, )?Location/ }).locator("img");
  await expect(photo).toHaveJSProperty("naturalHeight", 4000);
});

test("a saved pin's form doesn't open again if the browser never answered for the photo", async ({
  page,
}) => {
  await Walker.start(page, { at: HUT, accuracyM: 5 });
  await openForTheFirstTime(page);
  await openNewPin(page);
  const sheet = page.getByRole("dialog", { name: "New location" });
  // The chooser is left open for good, as if the browser never reported back. Saving has to end
  // the wait for a photo, or the reload would bring the form back.
  await openCamera(page, sheet);
  await sheet.getByRole("button", { name: /^Save Location with/ }).click();
  await expect(sheet).toBeHidden();
  await page.reload();

  await page.getByRole("button", { name: /^(New, )?Location,/ }).click();
  // Without the exact match, a longer name that contains "Edit" would fit, too.
  await page.getByRole("button", { name: "Edit", exact: true }).click();
  const editor = page.getByRole("dialog", { name: "Edit location" });
  await openCamera(page, editor);
  await editor.getByRole("button", { name: "Save", exact: true }).click();
  await expect(editor).toBeHidden();
  await page.reload();
  // An open form would cover the button.
  await page.getByRole("button", { name: "Actions" }).click();
});

test("a changed form keeps its place, also if the browser ends the page in the background", async ({
  page,
  context,
}) => {
  // Must come before the app starts, so that its timers and dates follow the clock that is moved
  // forward later.
  await page.clock.install();
  const walker = await Walker.start(page, { at: HUT, accuracyM: 40 });
  await openForTheFirstTime(page);
  await openNewPin(page);
  const sheet = page.getByRole("dialog", { name: "New location" });
  const name = sheet.getByLabel("Location name");
  await name.fill("Mountain hut");
  // "Save" isn't enabled yet.
  await expect(sheet.getByText(/^Refining/)).toBeVisible();
  await lookAway(page);
  // The better signal arrives while the page is hidden. The form must nevertheless come back with
  // the place it had.
  walker.findSignal(5);
  // The first page is still alive, so its stored form must not open in a second tab.
  const second = await context.newPage();
  await second.goto("/");
  // An open form would cover the button.
  await second.getByRole("button", { name: "Actions" }).click();
  await second.close();
  // Holds back the answer about the location, so the place shown after the reload can only come
  // from the stored form.
  const allowLocation = await askForLocation(page);
  await page.reload();
  await expect(name).toHaveValue("Mountain hut");
  const place = sheet.getByText("46.56010, 7.89120");
  await expect(place).toBeVisible();
  // Drops the kept place, after which the form measures anew as soon as the location is allowed.
  await sheet.getByRole("button", { name: "Clear" }).click();
  await allowLocation();
  // The pattern takes a single digit. One position with an accuracy of 5 metres would give 16
  // feet, so it matches only after several have been combined.
  const measured = sheet.getByRole("button", { name: /^Save Location with \d feet/ });
  // The position is measured again, and gets better than a single one of 16 feet.
  await expect(measured).toBeVisible();
  await lookAwayAndBack(page);
  await expect(measured).toBeVisible();
  await lookAway(page);
  // Only one form is stored, and that of another tab replaces it.
  const third = await context.newPage();
  await third.goto("/");
  await openNewPin(third);
  await third.getByLabel("Location name").fill("Car");
  await lookAway(third);
  await third.close();
  // Three minutes away, unlike the short absence before, make the form return to a fixed place
  // instead of a measured one.
  await page.clock.fastForward("03:00");
  await setVisibility(page, "visible");
  await expect(place).toBeVisible();
  await page.reload();
  await page.getByRole("button", { name: "Actions" }).click();
});

test("without the location permission, a place can be marked by its coordinates", async ({
  page,
  context,
}) => {
  // The location is missing from this list on purpose, which makes the browser refuse it.
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  await openForTheFirstTime(page);
  await expect(page.getByText(/Press the icon beside the address/)).toBeVisible();
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Record trail" }).click();
  const refused = page.getByRole("dialog", { name: "Location access denied" });
  await refused.getByRole("button", { name: "OK" }).click();
  await expect(refused).toBeHidden();
  await openNewPin(page);
  const sheet = page.getByRole("dialog", { name: "New location" });
  await expect(sheet.getByText("Location access denied")).toBeVisible();
  await page.evaluate(() => navigator.clipboard.writeText("46.56010, 7.89120"));
  await sheet.getByRole("button", { name: "Paste Coordinates" }).click();
  await sheet.getByRole("button", { name: "Save Location" }).click();
  // With pasted coordinates there is no measured accuracy, and the list says so.
  await expect(page.getByRole("button", { name: "New, Location, No GPS" })).toBeVisible();
});

test("what is typed while a photo loads is kept if the browser ends the page", async ({ page }) => {
  await Walker.start(page, { at: HUT, accuracyM: 5 });
  await openForTheFirstTime(page);
  await openNewPin(page);
  const sheet = page.getByRole("dialog", { name: "New location" });
  // Kept open while the name is typed, and answered only after the page was hidden.
  const chooser = await openCamera(page, sheet);
  await sheet.getByRole("tab", { name: "Details" }).click();
  await sheet.getByLabel("Location name").fill("Mountain hut");
  await lookAway(page);
  // The photo arrives in the background.
  await chooser.setFiles("assets/carbon-fiber.png");
  await sheet.getByRole("tab", { name: "Photo" }).click();
  // Waits until the photo has arrived, so that the reload comes after the change in the
  // background.
  await expect(sheet.getByRole("button", { name: "Remove the photo" })).toBeVisible();
  await page.reload();
  await expect(sheet.getByLabel("Location name")).toHaveValue("Mountain hut");
});

test("a form whose only change was a removed photo doesn't open again", async ({ page }) => {
  await Walker.start(page, { at: HUT, accuracyM: 5 });
  await openForTheFirstTime(page);
  await openNewPin(page);
  const sheet = page.getByRole("dialog", { name: "New location" });
  await takePhoto(page, sheet);
  await sheet.getByRole("button", { name: "Remove the photo" }).click();
  // Taking a photo and removing it leaves the form as it was at the start, with nothing worth
  // restoring.
  await page.reload();
  // An open form would cover the button.
  await page.getByRole("button", { name: "Actions" }).click();
});

test("a pin is saved with a message if its photo can't be stored", async ({ page }) => {
  await Walker.start(page, { at: HUT, accuracyM: 5 });
  await page.addInitScript(() => {
    const { fetch } = window;
    // Fails for blob addresses, under which the page holds files in memory; other requests still
    // reach the original function.
    window.fetch = (source, init) =>
      String(source).startsWith("blob:") ? Promise.reject(new Error("Gone")) : fetch(source, init);
  });
  await openForTheFirstTime(page);
  await openNewPin(page);
  const sheet = page.getByRole("dialog", { name: "New location" });
  // A text file is refused with a message, and the form must accept a proper photo afterwards.
  await takePhoto(page, sheet, "README.md");
  await expect(sheet.getByRole("alert")).toHaveText("This file can't be shown as a photo");
  await takePhoto(page, sheet);
  await expect(sheet.getByRole("button", { name: "Remove the photo" })).toBeVisible();
  await sheet.getByRole("button", { name: /^Save Location with/ }).click();
  // The message reports the lost photo, but the pin itself has to be in the list.
  await page.getByRole("dialog", { name: "Couldn't save the photo" }).getByText("OK").click();
  await expect(page.getByRole("button", { name: /^(New, )?Location/ })).toBeVisible();
});
