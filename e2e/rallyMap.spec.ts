/*
 * Checks how the map, the compass, the navigation and the member sheet follow the other members of
 * a rally. Ann is the user of the page, while the others exist only as RallyPerson objects that
 * write to the local cloud. The usual path is to start the rally as Ann, open the app with
 * openAsAnn and then let the others move or leave, so that the page must react to live changes.
 * Headings of 90 make east the direction ahead.
 */
import { expect, type Page, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import type { StateFields } from "@/store/fields";
import { watchDraws } from "./draws";
import { drag } from "./finger";
import { openWithState } from "./plantState";
import { RallyPerson } from "./rallyPeople";
import { Walker } from "./walker";

const HERE = { latitude: 46.56, longitude: 7.89 };
const from = (bearingDeg: number, distanceM: number) =>
  destinationPoint(HERE.latitude, HERE.longitude, bearingDeg, distanceM);
const MINUTE_MS = 60_000;

/** Opens an address of the app with Ann signed in. */
async function openAsAnn(
  page: Page,
  ann: RallyPerson,
  address: string,
  state: Partial<StateFields> = {},
) {
  // The order matters: this first load brings the page to the app's origin, where signInOn can
  // write the session, and the goto after it loads the app with that session.
  await openWithState(page, {
    unitSystem: "metric",
    activeRally: ann.rally,
    hasSeenMagnetNotice: true,
    hasSeenPinMarkersCoach: true,
    ...state,
  });
  await ann.signInOn(page);
  await page.goto(address);
}

test("the map and the compass show all members, with the age of old positions", async ({
  page,
}) => {
  await Walker.start(page, { at: HERE, headingDeg: 90 });
  const ann = await RallyPerson.start("Ann");
  await openAsAnn(page, ann, "/rally-map");
  await expect(page.getByText("No one else has shared a position yet")).toBeVisible();
  // Both are added after the page has opened, so they must appear without another load.
  const bob = await ann.addMember("Bob Example", from(90, 200));
  const cleo = await ann.addMember("Cleo");
  // Cleo joined without a position. This is her first, already 50 minutes old, so the map must
  // show its age, which it doesn't do for Bob.
  await cleo.goTo(from(0, 300), { ageMs: 50 * MINUTE_MS });
  await expect(page.getByRole("img", { name: "Bob Example", exact: true })).toBeVisible();
  await expect(page.getByRole("img", { name: "Cleo, last seen 50m ago" })).toBeVisible();

  await page.getByRole("button", { name: "Close" }).click();
  await page.getByRole("tab", { name: "Map" }).click();
  await expect(page.getByRole("img", { name: "Bob Example", exact: true })).toBeVisible();
  await page.getByRole("tab", { name: "Compass" }).click();
  await expect(page.getByRole("img", { name: /^Bob Example, 0\.2 km, 90 degrees/ })).toBeVisible();
  await expect(page.getByRole("heading", { name: "Bob Example" })).toBeVisible();
  // The compass must follow Bob from east to south, that is from 90 to 180 degrees.
  await bob.goTo(from(180, 200));
  await expect(page.getByRole("img", { name: /^Bob Example, .*180 degrees/ })).toBeVisible();

  await page.getByRole("button", { name: "Pin groups on the dial" }).click();
  await page.getByRole("switch", { name: "Rally, 2 people" }).click();
  await expect(page.getByRole("img", { name: /^Bob Example, / })).toBeHidden();
});

test("navigation to a member follows their position until they leave", async ({ page }) => {
  await Walker.start(page, { at: HERE, headingDeg: 90 });
  const ann = await RallyPerson.start("Ann");
  const bob = await ann.addMember("Bob");
  // Opens the navigation directly by its address while Bob is a member without a position.
  await openAsAnn(page, ann, `/navigate?rallyId=${ann.rally.id}&memberUid=${bob.uid}`);
  await expect(
    page.getByRole("heading", { name: "Bob hasn't shared a position yet" }),
  ).toBeVisible();
  await bob.goTo(from(90, 400));
  await expect(page.getByRole("heading", { name: "Finding Bob" })).toBeVisible();
  await expect(page.getByText("updated just now")).toBeVisible();
  // While Ann navigates to Bob, her phone must ask his for faster updates. The request may take a
  // moment, hence the polling.
  await expect.poll(() => bob.requesters()).toEqual([ann.uid]);
  await expect(page.getByText("ahead", { exact: true })).toBeVisible();
  // Ann faces east, so south is on her right.
  await bob.goTo(from(180, 900));
  await expect(page.getByText("to the right", { exact: true })).toBeVisible();
  await bob.goTo(HERE);
  const arrival = page.getByRole("button", { name: /You're here$/ });
  await expect(arrival).toBeVisible();
  // The distance is still zero, but with an accuracy of 1500 m nobody can say that she has
  // arrived.
  await bob.goTo(HERE, { accuracy: 1500 });
  await expect(arrival).toBeHidden();
  // Brings the arrival back first, so that its disappearance afterwards is due to the age of 2
  // minutes alone.
  await bob.goTo(HERE);
  await expect(arrival).toBeVisible();
  await bob.goTo(HERE, { ageMs: 2 * MINUTE_MS });
  await expect(arrival).toBeHidden();

  // A position counts as last known after 40 minutes.
  await bob.goTo(from(180, 900), { ageMs: 40 * MINUTE_MS - 6000 });
  // 39 minutes and 54 seconds are rounded to 40m. Six seconds later the limit is reached and the
  // wording changes without a new position, which the timeout of 8 seconds allows for.
  await expect(page.getByText("updated 40m ago")).toBeVisible();
  await expect(page.getByText("last seen 40m ago")).toBeVisible({ timeout: 8000 });
  await expect(page.getByText("Locating…")).toBeVisible();
  // Listens before Bob leaves, as the request could otherwise pass unnoticed. The body "null"
  // deletes Ann's request for faster updates.
  const withdrawal = page.waitForRequest(
    (request) => request.url().includes(`/focus/${bob.uid}/`) && request.postData() === "null",
  );
  await bob.leave();
  await expect(page.getByRole("heading", { name: "Bob has left the rally" })).toBeVisible();
  await withdrawal;
  await page.getByRole("button", { name: "Go back" }).click();
  await expect(page.getByRole("tab", { name: "Locations" })).toBeVisible();
});

test("a new route to a member leads to their current position", async ({ page }) => {
  await Walker.start(page, { at: HERE, headingDeg: 90 });
  const ann = await RallyPerson.start("Ann");
  const bob = await ann.addMember("Bob");
  // Only 10 m away, but 2 minutes old.
  await bob.goTo(from(90, 10), { ageMs: 2 * MINUTE_MS });
  await openAsAnn(page, ann, "/");
  const row = page.getByRole("button", { name: /^Bob, / });
  await row.click();
  await page.getByRole("button", { name: "Get Directions" }).click();
  // Not "You're here": Bob may have walked on.
  const start = page.getByRole("button", { name: "Start" });
  await expect(start).toBeVisible();
  await page.keyboard.press("Escape");
  // The sheet was closed in between, and directions asked for anew must use this position, 800 m
  // ahead.
  await bob.goTo(from(90, 800));
  await row.click();
  await page.getByRole("button", { name: "Get Directions" }).click();
  await start.click();
  // Without the route, the distance and direction to the member are shown.
  await page.getByRole("button", { name: "Route guidance" }).click();
  await expect(page.getByRole("button", { name: /ahead, 12 o'clock$/ })).toBeVisible();
  const now = from(180, 800);
  await bob.goTo(now);
  await expect(page.getByRole("button", { name: /to the right, 3 o'clock$/ })).toBeVisible();
  // Set up before the press. Bob's latitude is now about 46.5528 instead of 46.56, so a request
  // for the earlier route doesn't match. One without "to" gives NaN and doesn't match either.
  const asked = page.waitForRequest((request) => {
    const to = new URL(request.url()).searchParams.get("to");
    return Number(to?.split(",")[0]).toFixed(4) === now.latitude.toFixed(4);
  });
  await page.getByRole("button", { name: "Find a new route from here" }).click();
  expect((await (await asked).response())?.ok()).toBe(true);
});

test("an invalid member id in the address is not sent to the cloud", async ({ page }) => {
  const ann = await RallyPerson.start("Ann");
  const sent: string[] = [];
  // Attached before the app opens, so that the messages of its first connection are recorded too.
  page.on("websocket", (socket) =>
    socket.on("framesent", ({ payload }) => sent.push(`${payload}`)),
  );
  // The encoded id reads "../meta" and would point out of the members' part of the rally if it
  // became part of a path.
  await openAsAnn(page, ann, `/navigate?rallyId=${ann.rally.id}&memberUid=..%2Fmeta`);
  await expect(page.getByRole("heading", { name: "Pin not found" })).toBeVisible();
  // Other messages are about the user's own position.
  expect(sent.filter((frame) => frame.includes(".."))).toEqual([]);
});

test(
  "moving and turning a map with 20 members renders no component again",
  { tag: "@speed" },
  async ({ page }) => {
    const draws = await watchDraws(page);
    const walker = await Walker.start(page, { at: HERE });
    const ann = await RallyPerson.start("Ann");
    // Spreads the members around HERE: number 0 is 20 m away, number 19 is 305 m away at a bearing
    // of 2603, the same direction as 83 degrees.
    for (let i = 0; i < 20; i++) await ann.addMember(`Person ${i}`, from(i * 137, 20 + i * 15));
    await openAsAnn(page, ann, "/rally-map");
    await expect(page.getByRole("img", { name: "Person 19" })).toBeVisible();
    // Waits for the tiles and the first controls.
    await page.waitForTimeout(3000);
    // A long drag first, so that "Re-center" and "Fit all" are already there and their appearance
    // doesn't count later.
    await drag(page, 200, 200, 700);
    await expect(page.getByRole("button", { name: "Re-center" })).toBeVisible();
    await expect(page.getByRole("button", { name: "Fit all" })).toBeVisible();
    await page.waitForTimeout(1500);

    // Shows that draws are recorded at all, without which the empty list at the end would prove
    // nothing. It also clears the record.
    expect(await draws.take()).not.toEqual([]);
    // Drags by 20 px up, 20 px down and not at all, so the map ends up about where it was.
    for (const toY of [380, 420, 400]) await drag(page, 200, 400, toY);
    await walker.turnTo(180);
    expect(await draws.take()).toEqual([]);
  },
);

test("in landscape the member sheet shows its buttons, which are disabled when the member leaves", async ({
  page,
}) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await Walker.start(page, { at: HERE });
  const ann = await RallyPerson.start("Ann");
  const bob = await ann.addMember("Bob", from(90, 400));
  await openAsAnn(page, ann, "/", { mapPreview: true });
  // Her first position changes the order of the list.
  await expect(page.getByRole("group", { name: /^Ann, You, Owner, updated/ })).toBeVisible();
  await page.getByRole("button", { name: /^Bob, 0\.4 kilometers/ }).click();
  const navigate = page.getByRole("button", { name: "Navigate", exact: true });
  // The whole button must be visible in a height of only 390 px, not just a part of it.
  await expect(navigate).toBeInViewport({ ratio: 1 });
  // The sheet stays open when Bob leaves, and explains why its button no longer works.
  await bob.leave();
  await expect(page.getByText("Bob has left the rally")).toBeVisible();
  await expect(navigate).toBeDisabled();
});
