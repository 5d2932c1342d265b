/*
 * Plays rallies between separate phones, each a browser context of its own with its own storage,
 * position and account. The helper phone leaves the rally sheet open; startRally goes on from
 * there, signs in, compares the QR codes with the shown text and returns the code and a picture of
 * it. The tests pass one of these to the second phone, by pasting or through a simulated camera,
 * and then check what both phones show.
 */
import { randomUUID } from "node:crypto";
import { type Browser, expect, type Locator, type Page, test } from "@playwright/test";
import jsQR from "jsqr";
import { destinationPoint } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { StateFields } from "@/store/fields";
import { openWithState } from "./plantState";

const HERE = { latitude: 46.56, longitude: 7.89 };
/**
 * 400 m to the east, which both lists show as 0.4 kilometers.
 */
const THERE = destinationPoint(HERE.latitude, HERE.longitude, 90, 400);

// Playwright closes only the contexts of its own fixtures.
test.afterEach(({ browser }) => Promise.all(browser.contexts().map((context) => context.close())));

/** Opens the app on a new phone, with one account to sign in with. */
async function phone(
  browser: Browser,
  name: string,
  geolocation: LatLng,
  state: Partial<StateFields> = {},
): Promise<Page> {
  const context = await browser.newContext({ geolocation, permissions: ["geolocation"] });
  // The random id makes each phone a new person, even where a name is used again by another test.
  const account = { sub: randomUUID(), name, email: `${name.toLowerCase()}@example.org` };
  // Answers the request for accounts on the whole context. A test can put a route of its page
  // before it and remove that again.
  await context.route("**/cloud/people", (route) => route.fulfill({ json: [account] }));
  const page = await context.newPage();
  await openWithState(page, {
    unitSystem: "metric",
    hasDismissedRallyIntro: true,
    hasSeenMagnetNotice: true,
    ...state,
  });
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Start or join a rally" }).click();
  return page;
}

/**
 * The button's name goes on after the person's name and a comma, so only its beginning is
 * compared. The name goes into the pattern unescaped and must not contain special characters.
 */
const signIn = (page: Page, name: string) =>
  page.getByRole("button", { name: new RegExp(`^${name}, `) }).click();

/** Decodes the QR code in a screenshot. */
async function scan(page: Page, shown: Locator) {
  // The page decodes the PNG, because a browser has an image decoder and a canvas, while jsQR
  // needs bare RGBA values.
  const picture = (await shown.screenshot()).toString("base64");
  const { data, width, height } = await page.evaluate(async (png) => {
    const image = new Image();
    image.src = `data:image/png;base64,${png}`;
    await image.decode();
    const canvas = new OffscreenCanvas(image.width, image.height);
    const context = canvas.getContext("2d")!;
    context.drawImage(image, 0, 0);
    const pixels = context.getImageData(0, 0, image.width, image.height);
    // The pixels travel as a plain array, and become a typed array again for jsQR.
    return { data: [...pixels.data], width: image.width, height: image.height };
  }, picture);
  // The text is undefined if no code is found, which lets callers repeat the scan until there is
  // one.
  return { picture, text: jsQR(new Uint8ClampedArray(data), width, height)?.data };
}

async function startRally(page: Page, name: string) {
  await page.getByRole("button", { name: "Start", exact: true }).click();
  await signIn(page, name);
  const small = page.getByRole("button", { name: "Show QR code" });
  await expect(small).toBeVisible();
  // Waits for the opening animation of the sheet.
  await expect(async () => expect((await scan(page, small)).text).toBeDefined()).toPass();
  // Scans once more, because the text from within the repeated check isn't kept.
  const { text } = await scan(page, small);
  await small.click();
  const large = page.getByRole("button", { name: "Close", exact: true });
  // The large view shows the code as text too, and it must equal what the small QR code contains.
  await expect(large).toHaveText(text!);
  // Two levels above the drawing, so that the picture includes what surrounds the code.
  const card = large.locator("svg").first().locator("../..");
  await expect(async () => expect((await scan(page, card)).text).toBe(text)).toPass();
  const { picture } = await scan(page, card);
  // A double tap must not press "Leave Rally", which lies below.
  const { x, y, width, height } = (await page.getByText("Leave Rally").boundingBox())!;
  // The first click closes the large view and the second comes at once at the same place. If it
  // reached "Leave Rally", the callers would go on without a rally.
  await page.mouse.dblclick(x + width / 2, y + height / 2);
  await expect(large).toBeHidden();
  return { code: text!, picture };
}

/** Presses a button 300 ms after it appears, as somebody does who presses twice. */
const pressTooSoon = (page: Page, name: string) =>
  page.evaluate((text) => {
    // evaluate returns as soon as the observer is set up, so this must be called before the step
    // that makes the button appear. A button that is already there is noticed only at the next
    // change of the page.
    const watch = new MutationObserver(() => {
      const button = [...document.querySelectorAll("button")].find((one) => one.ariaLabel === text);
      if (!button) return;
      // Stops at the first find, so that later changes don't cause further presses.
      watch.disconnect();
      setTimeout(() => button.click(), 300);
    });
    watch.observe(document.body, { childList: true, subtree: true });
  }, name);

const closeSheet = (page: Page) => page.keyboard.press("Escape");

test("a member joins by a pasted invitation, and both see each other until one leaves", async ({
  browser,
}) => {
  const [ann, bob] = await Promise.all([phone(browser, "Ann", HERE), phone(browser, "Bob", THERE)]);
  await ann.getByRole("button", { name: "Increase Hours" }).dblclick();
  await expect(ann.getByText("Ends in 10h")).toBeVisible();
  const { code } = await startRally(ann, "Ann");
  await closeSheet(ann);
  await expect(ann.getByText("Waiting for others to join")).toBeVisible();

  const field = bob.getByRole("textbox", { name: "Enter rally code" });
  const join = bob.getByRole("button", { name: "Join", exact: true });
  // A text without a code must lead to the message once Join is pressed.
  await field.fill("Meet me at the hut");
  await join.click();
  await expect(bob.getByText("No rally found with that code.")).toBeVisible();
  await field.fill(`Join my Rally on Pellmora · code ${code}`);
  // Only the code is kept of the pasted sentence, and the old message goes before Join is pressed
  // again.
  await expect(field).toHaveValue(code);
  await expect(bob.getByText("No rally found with that code.")).toBeHidden();
  await join.click();
  // Set up before the sign-in, after which "Leave Rally" appears. If this early press counted, Bob
  // would be out of the rally and the lists below would lack him.
  await pressTooSoon(bob, "Leave Rally");
  await signIn(bob, "Bob");
  await expect(bob.getByRole("button", { name: "Leave Rally" })).toBeEnabled();
  await closeSheet(bob);

  // "Owner, " is optional, so the same pattern fits Ann, who started the rally, and Bob.
  const seen = (name: string) => new RegExp(`^${name}, (Owner, )?0\\.4 kilometers, updated`);
  const annInList = bob.getByRole("button", { name: seen("Ann") });
  await expect(annInList).toBeVisible();
  await expect(ann.getByRole("button", { name: seen("Bob") })).toBeVisible();
  await expect(ann.getByRole("button", { name: "Rally, 2 people, selected" })).toBeVisible();

  await annInList.click();
  await expect(bob.getByText(/^Last seen at/)).toBeVisible();
  await bob.getByRole("button", { name: "Navigate", exact: true }).click();
  await expect(bob.getByRole("heading", { name: "Finding Ann" })).toBeVisible();
  await bob.goBack();
  await bob.getByRole("button", { name: "Manage", exact: true }).last().click();
  await bob.getByRole("button", { name: "Leave Rally" }).click();
  // Bob has no pins of his own, so his list is empty without the rally, and Ann is alone again.
  await expect(bob.getByText("No pins yet")).toBeVisible();
  await expect(ann.getByText("Waiting for others to join")).toBeVisible();
});

test("without a sign-in or the location permission there is no rally, and the sheet says why", async ({
  browser,
}) => {
  const ann = await phone(browser, "Ann", HERE);
  const start = ann.getByRole("button", { name: "Start", exact: true });
  const alert = ann.getByRole("alert");
  // A route of the page comes before the one of its context, so the accounts can't be loaded until
  // unroute brings the context's answer back.
  await ann.route("**/cloud/people", (route) => route.abort());
  await start.click();
  await expect(alert).toHaveText(/^Couldn't start a Rally/);
  // The code needs no rally behind it, as the expected message is about the sign-in.
  await ann.getByRole("textbox", { name: "Enter rally code" }).fill("ABCD2345");
  await ann.getByRole("button", { name: "Join", exact: true }).click();
  await expect(alert).toHaveText(/^Couldn't sign in/);
  await ann.unroute("**/cloud/people");

  await start.click();
  // Cancelling the sign-in is no failure: the button works again and no alert is left.
  await ann.getByRole("button", { name: "Cancel" }).click();
  await expect(start).toBeEnabled();
  await expect(alert).toHaveCount(0);

  // Comes last, because the permission isn't granted again. The sign-in succeeds here, and only
  // the position is missing.
  await ann.context().clearPermissions();
  await start.click();
  await signIn(ann, "Ann");
  await expect(alert).toHaveText("Location access denied");
});

test("scanning the QR code on another phone joins the rally", async ({ browser }) => {
  const [ann, bob] = await Promise.all([phone(browser, "Ann", HERE), phone(browser, "Bob", THERE)]);
  const { picture } = await startRally(ann, "Ann");
  // The context allows only the location, so the first attempt must end in the message about the
  // camera.
  await bob.getByRole("button", { name: "Scan a QR code" }).click();
  await expect(bob.getByText("Pellmora needs camera access to scan a code")).toBeVisible();
  await bob.getByRole("button", { name: "Close", exact: true }).click();
  // The camera shows Ann's screen from some distance, in a picture as wide as was asked for.
  await bob.evaluate(async (png) => {
    const image = new Image();
    image.src = `data:image/png;base64,${png}`;
    await image.decode();
    // An element instead of an OffscreenCanvas, because only the element has captureStream.
    const canvas = document.createElement("canvas");
    const context = canvas.getContext("2d")!;
    navigator.mediaDevices.getUserMedia = async ({ video }: MediaStreamConstraints) => {
      // Without a wish for the width, the picture is 640 px wide and the code 32 px. If 1920 px
      // are asked for, the code gets 96 px.
      const { ideal: width = 640 } = (video as { width?: { ideal: number } }).width ?? {};
      [canvas.width, canvas.height] = [width, width * 0.75];
      // Too small to be read in a picture of the usual 640 px.
      const size = width * 0.05;
      // A canvas stream delivers a frame only after something is drawn, so the same image is drawn
      // again and again.
      setInterval(() => context.drawImage(image, 0, 0, size, size), 100);
      return canvas.captureStream(10);
    };
  }, picture);
  await bob.getByRole("button", { name: "Scan a QR code" }).click();
  await signIn(bob, "Bob");
  await expect(bob.getByRole("heading", { name: "Ann's Rally" })).toBeVisible();
  await expect(bob.getByRole("button", { name: "Leave Rally" })).toBeVisible();
});

test("in night mode the white QR code is shown only after a press", async ({ browser }) => {
  const ann = await phone(browser, "Ann", HERE, { nightMode: true });
  // startRally can't be used here, since it scans the small code, which must not be drawn in night
  // mode.
  await ann.getByRole("button", { name: "Start", exact: true }).click();
  await signIn(ann, "Ann");
  const small = ann.getByRole("button", { name: "Show QR code" });
  await expect(small).toBeVisible();
  await expect(small.locator("svg")).toHaveCount(0);
  await small.click();
  const large = ann.getByRole("button", { name: "Close", exact: true });
  await expect(large.locator("svg").first()).toBeVisible();
});
