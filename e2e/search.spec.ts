/*
 * Checks the search for places: finding and saving a place, failed and offline searches,
 * navigation to a result, own pins as results, and the movement of the sheet over the map. Many
 * tests enter through openSearch, which walks through the map tab and returns the text field;
 * others load the address of the search directly. Requests are failed either by a route, which
 * leaves the browser online, or by taking the whole context offline, and the app reacts
 * differently to the two. The last tests build on openResults, which waits until the sheet stands
 * still before positions are measured.
 */
import { expect, type Page, test } from "@playwright/test";
import { report } from "../bench/lib/figures";
import { watchDraws } from "./draws";
import { setVisibility } from "./lookAway";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const ZURICH = { latitude: 47.3717, longitude: 8.5423 };

/**
 * Opens the search through the map tab, as a user would, so that going back leads to the map. The
 * walker must start first, since results depend on the position. The returned locator isn't
 * resolved yet; tests that need the field at once wait for it themselves.
 */
async function openSearch(page: Page) {
  await Walker.start(page, { at: ZURICH });
  await openWithState(page, { unitSystem: "metric", hasSeenPinMarkersCoach: true });
  await page.getByRole("tab", { name: "Map page" }).click();
  // The tab before has "Actions", too.
  await expect(page.getByRole("button", { name: "Follow my position" })).toBeVisible();
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Search for places" }).click();
  return page.getByRole("textbox", { name: "Search for a place" });
}

/**
 * A part of the button's name is enough, in any case of letters, and the first match is taken.
 * "Linden" therefore finds a row whose name goes on with other details.
 */
const row = (page: Page, name: string) => page.getByRole("button", { name, exact: false }).first();

/** The local services load their data with the first request, which takes longer than a search may. */
test.beforeAll(async () => {
  const services = `http://localhost:${process.env["SERVICES_PORT"] ?? 8090}`;
  await fetch(`${services}/tiles/14/8580/5737.pbf`);
});

test("a place is found by a part of its name and saved as a pin", async ({ page }) => {
  const field = await openSearch(page);
  await expect(field).toBeFocused();
  // Also at later openings, when the field has the focus before the page's heading is found.
  await page.goBack();
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Search for places" }).click();
  await expect(page).toHaveTitle(/^Nearby/);
  await expect(field).toBeFocused();
  await field.pressSequentially("bahnhofstr");
  await row(page, "Bahnhofstrasse, 0").click();
  await expect(page.getByRole("heading", { name: "Bahnhofstrasse" })).toBeVisible();
  // Otherwise the keyboard would open when another screen closes.
  await expect(field).not.toBeFocused();

  // Escape closes the place but keeps the results, so the same row can be pressed again.
  await page.keyboard.press("Escape");
  await row(page, "Bahnhofstrasse, 0").click();
  // A double press saves once.
  await page.getByRole("button", { name: "Save as pin" }).evaluate((button: HTMLElement) => {
    // Both clicks run in one task of the page. No promise or timer of the first can continue
    // before the second arrives, which is harder on the app than a real double press.
    button.click();
    button.click();
  });
  await expect(page.getByRole("tab", { name: "Map page" })).toHaveAttribute(
    "aria-selected",
    "true",
  );
  const sheet = page.getByRole("dialog", { name: "New location" });
  await expect(sheet.getByRole("textbox").first()).toHaveValue("Bahnhofstrasse");
  await sheet.getByRole("button", { name: "Save" }).click();
  await page.getByRole("tab", { name: "Locations page" }).click();
  await expect(page.getByRole("button", { name: /^New, Bahnhofstrasse/ })).toBeVisible();
});

test("back closes the form for a found place, but not the map below", async ({ page }) => {
  const field = await openSearch(page);
  await field.fill("bahnhofstr");
  await row(page, "Bahnhofstrasse, 0").click();
  await page.getByRole("button", { name: "Save as pin" }).click();
  const sheet = page.getByRole("dialog", { name: "New location" });
  await expect(sheet).toBeVisible();
  // The address is the map's before and after going back, so the one step back must be used up by
  // the form.
  await expect(page).toHaveURL(/map/);
  await page.goBack();
  await expect(sheet).toBeHidden();
  await expect(page).toHaveURL(/map/);
});

test("the user's own place is looked up again when the app comes back", async ({ page }) => {
  const walker = await Walker.start(page, { at: ZURICH });
  await openWithState(page, {});
  await page.goto("/search");
  await page.getByRole("button", { name: /^Nearby, / }).click();
  const place = page.getByRole("heading");
  const before = await place.innerText();
  await setVisibility(page, "hidden");
  // Nobody can save the old one until the new one is found.
  await expect(place).toHaveText("Nearby");
  // The new place is almost 20 km away, which this speed covers in about a fifth of a second. The
  // page is hidden meanwhile, so the lookup belongs to its return.
  await walker.walkTo({ latitude: 47.5, longitude: 8.72 }, { speedMps: 1e5 });
  await setVisibility(page, "visible");
  // Both texts are excluded. Without "Nearby" in the pattern, the placeholder would already count
  // as a new place.
  await expect(place).not.toHaveText(new RegExp(`^(Nearby|${before})$`));
});

test("the first search shows that it is running", async ({ page }) => {
  const field = await openSearch(page);
  await field.fill("slow");
  // The sign of a running search is an svg beside the heading, so it is looked for in the
  // heading's parent.
  const header = page.getByRole("heading", { name: "Nearby" }).locator("..");
  await expect(header.locator("svg")).toBeVisible();
});

test("each kind of failed search has its message, and the next search works", async ({ page }) => {
  const field = await openSearch(page);
  // The page stays open between the rounds, so each one also shows that the failure before it
  // doesn't block the next search.
  for (const [text, answer] of [
    ["fail", "Something went wrong."],
    ["busy", "Too many searches."],
    ["refuse", "Search is temporarily unavailable."],
    ["xqqz", "No matches"],
  ] as const) {
    await field.fill(text);
    await field.press("Enter");
    await expect(page.getByText(answer)).toBeVisible();
  }
  // Only the search requests fail; the browser itself still counts as online. Nothing tells the
  // app to try again, so Enter is pressed once more after the route is removed.
  await page.route("**/v1/search*", (route) => route.abort("internetdisconnected"));
  await field.fill("linden");
  await field.press("Enter");
  await expect(page.getByText("No internet.")).toBeVisible();
  await page.unroute("**/v1/search*");
  await field.press("Enter");
  await expect(row(page, "Linden")).toBeVisible();
  await expect(page.getByText("No internet.")).toBeHidden();
});

test("a search without a reply is repeated when the internet is back", async ({
  page,
  context,
}) => {
  const field = await openSearch(page);
  // The search screen must have loaded before the network goes away.
  await expect(field).toBeVisible();
  await context.setOffline(true);
  await field.fill("linden");
  await field.press("Enter");
  await expect(page.getByText("No internet.")).toBeVisible();
  // Nothing is pressed after this line, so the result can only come from the app repeating the
  // search by itself.
  await context.setOffline(false);
  await expect(row(page, "Linden")).toBeVisible();
  await expect(page.getByText("No internet.")).toBeHidden();
});

test("a place that is no pin can be navigated to, with and without directions", async ({
  page,
}) => {
  const field = await openSearch(page);
  await field.fill("bahnhofweg");
  await row(page, "Bahnhofweg, 0").click();
  await page.getByRole("button", { name: "Get Directions" }).click();
  // The directions have to arrive before they can be started, hence the longer limit.
  await page.getByRole("button", { name: "Start" }).click({ timeout: 30_000 });
  await expect(page).toHaveURL(/routeId/);
  await page.goBack();
  await page.getByRole("button", { name: "Navigate" }).click();
  // A place without a pin is passed on by its coordinates. A favourite, which is a pin, is passed
  // on by pinId in a later test.
  await expect(page).toHaveURL(/navigate\?placeLat/);
});

test("the sheet of a place stands still when navigation closes", async ({ page }) => {
  const field = await openSearch(page);
  await field.fill("bahnhofweg");
  await row(page, "Bahnhofweg, 0").click();
  // A handle keeps hold of this one node, which must stay in the document while navigation covers
  // it. A removed node would report the height 0 forever, and the loop below would never collect
  // its sixty values.
  const title = (await page.getByRole("heading", { name: "Bahnhofweg" }).elementHandle())!;
  await page.getByRole("button", { name: "Navigate" }).click();
  await title.waitForElementState("hidden");
  const tops = await title.evaluate(async (node) => {
    // Going back from inside the page lets the measuring start in the same task, so the first
    // frames of the return aren't missed.
    history.back();
    const seen: number[] = [];
    while (seen.length < 60) {
      await new Promise(requestAnimationFrame);
      const { top, height } = node.getBoundingClientRect();
      // The title has no height while it is hidden, so only frames in which it is laid out are
      // counted.
      if (height > 0) seen.push(Math.round(top));
    }
    return new Set(seen).size;
  });
  // One distinct value means that the title had the same top in all sixty frames. A sheet that
  // slid in by even a few pixels would leave several.
  expect(tops).toBe(1);
});

test("favourites are shown below the field, and own pins are found offline", async ({ page }) => {
  await Walker.start(page, { at: ZURICH });
  await openWithState(page, {
    devSearchFavorites: true,
    devSearchPins: true,
    hasSeenMagnetNotice: true,
    pins: [
      plantedPin("Hut", { favorite: true }),
      plantedPin("Bahnhof, bike"),
      plantedPin("Bahnhof, bus"),
    ],
  });
  // The online search fails from the start, so the rows for "bahn" can only come from the planted
  // pins.
  await page.route("**/v1/search*", (route) => route.abort("internetdisconnected"));
  await page.goto("/search");
  await page.getByRole("button", { name: /^Hut, / }).click();
  await expect(page.getByRole("button", { name: "Save as pin" })).toBeHidden();
  await page.getByRole("button", { name: "Navigate" }).click();
  await expect(page).toHaveURL(/navigate\?pinId=/);
  await expect(page.getByRole("heading", { name: "Hut" })).toBeVisible();

  await page.goBack();
  await page.getByRole("textbox", { name: "Search for a place" }).fill("bahn");
  await expect(page.getByText("No internet.")).toBeVisible();
  // Both are at the same place: the marker of the selected one is on top.
  for (const name of ["Bahnhof, bike", "Bahnhof, bus"]) {
    await page.getByRole("button", { name: new RegExp(`^Pin, ${name}, `) }).click();
    await expect(page.getByRole("heading", { name })).toBeVisible();
    // A trial click checks that the button would receive the press, without pressing it. If the
    // other marker lay on top, it would fail.
    await page.getByRole("button", { name, exact: true }).click({ trial: true });
    await page.keyboard.press("Escape");
  }
});

test("the map behind the search can be moved, also between the favourites", async ({ page }) => {
  await Walker.start(page, { at: ZURICH });
  await openWithState(page, {
    devSearchFavorites: true,
    pins: [plantedPin("Hut", { favorite: true })],
  });
  await page.goto("/search");
  const recenter = page.getByRole("button", { name: "Re-center" });
  const hut = (await page.getByRole("button", { name: /^Hut, / }).boundingBox())!;
  // The button only appears after the map has stopped.
  await expect(async () => {
    // Presses beside the favourite, 100 px to the right of it and at its height, then drags 40 px
    // left and 70 px down. The whole drag is repeated until it has moved the map, since an early
    // one may come before the map is ready.
    await page.mouse.move(hut.x + hut.width + 100, hut.y + 20);
    await page.mouse.down();
    await page.mouse.move(hut.x + hut.width + 60, hut.y + 90, { steps: 5 });
    await page.mouse.up();
    await expect(recenter).toBeVisible({ timeout: 2000 });
  }).toPass();
});

test("Back leads to the tabs from a search that was opened by its address", async ({ page }) => {
  await openWithState(page, {});
  await page.goto("/search");
  await page.getByRole("button", { name: "Back" }).click();
  await expect(page.getByRole("tab", { name: "Map page" })).toBeVisible();
});

/** Opens a list of results over half of the map. Returns a function for the top of its title. */
async function openResults(page: Page) {
  const field = await openSearch(page);
  await field.fill("bahnhof");
  await field.press("Enter");
  await expect(row(page, "Bahnhof")).toBeVisible();
  const title = page.getByRole("heading", { name: "bahnhof" });
  const top = async () => Math.round((await title.boundingBox())!.y);
  // Tops are counted from the upper edge of the window, so a higher sheet has a smaller value:
  // above 400 it covers about half, below 130 it is fully open.
  await expect.poll(top).toBeGreaterThan(400);
  // The map renders once more after it has stopped.
  await page.waitForTimeout(2000);
  // On a busy machine the sheet is still moving then.
  await expect(async () => {
    // Two equal readings 200 ms apart count as standing still; otherwise both are taken again.
    const before = await top();
    await page.waitForTimeout(200);
    expect(await top()).toBe(before);
  }).toPass();
  return top;
}

test("dragging the sheet over the map renders nothing", async ({ page }) => {
  // The watch is set up before the app opens its map.
  const draws = await watchDraws(page);
  const top = await openResults(page);
  const half = await top();
  await page.mouse.move(100, half + 10);
  await page.mouse.down();
  await page.mouse.move(100, half - 10);
  // Drops the draws collected so far, since pressing and starting the drag may cause some. The
  // next call then covers only the movement itself.
  await draws.take();
  // The pointer ends 200 px above the point where it was pressed, from half + 10 to half - 190.
  // The limit of 170 below thus allows 30 px for the start of the drag.
  await page.mouse.move(100, half - 190, { steps: 20 });
  expect(await draws.take()).toEqual([]);
  // The first pixels of the movement only start the drag.
  expect(half - (await top())).toBeGreaterThan(170);
  await page.mouse.move(100, half - 300, { steps: 10 });
  await page.mouse.up();
  await expect.poll(top).toBeLessThan(130);
});

test(
  "the sheet moves over the map at sixty frames a second",
  { tag: "@speed" },
  async ({ page }) => {
    // The inner call opens the results and gives the function for the top, which is then called
    // once for the resting position.
    const half = await (await openResults(page))();
    async function lateFramesPercent() {
      // Not awaited here, so that the frames are counted while the mouse moves below. Awaiting it
      // first would measure a still page.
      const counting = page.evaluate(async () => {
        const times: number[] = [];
        for (let last = performance.now(); times.length < 150;) {
          const now = await new Promise(requestAnimationFrame);
          times.push(now - last);
          last = now;
        }
        // At sixty frames a second a frame takes about 16.7 ms, so more than 20 ms means a late
        // one. With 15 late frames of 150 the result is 10, which is just the goal.
        return (times.filter((ms) => ms > 20).length / times.length) * 100;
      });
      // Starts and ends at the resting height, so the second measurement begins where the first
      // one did.
      for (const y of [half - 200, half, half - 200, half]) {
        await page.mouse.move(100, y, { steps: 30 });
      }
      return counting;
    }
    await page.mouse.move(100, half);
    // The same movements without a pressed button show how many frames the machine loses anyway.
    // The figure goes into the note, to be read beside the value.
    const bare = await lateFramesPercent();
    await page.mouse.down();
    const value = await lateFramesPercent();
    await page.mouse.up();
    const note = `${Math.round(bare)} % without`;
    report({
      name: "late frames while the search's sheet is dragged",
      value,
      unit: "%",
      goal: 10,
      note,
    });
  },
);
