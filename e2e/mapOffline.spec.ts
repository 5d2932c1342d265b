/*
 * Checks that the map tells the user when its data can't be loaded, whether requests fail at once
 * or stay unanswered, and that the note goes away once data arrives.
 */
import { expect, type Route, test } from "@playwright/test";
import { openWithState, plantedPin } from "./plantState";

const CASES = [
  ["a network", /\/(planet|tiles|fonts)\b/],
  // The description of the tiles has loaded before.
  ["tiles", /\/tiles\b/],
] as const;

for (const [what, map] of CASES)
  test(`without ${what} the map shows a note and the pins, and loads later`, async ({
    page,
    context,
  }) => {
    await context.route(map, (route) => route.abort("internetdisconnected"));
    await openWithState(page, {
      pins: [plantedPin("Hut"), plantedPin("Spring", { longitude: 7.9 })],
    });
    await page.getByRole("tab", { name: "Map page" }).click();
    const note = page.getByText("Map not available offline");
    await expect(note).toBeVisible();
    await expect(page.getByRole("button", { name: "Hut" })).toBeVisible();

    await context.unroute(map);
    // Lifting the block doesn't tell the page anything, so the event that browsers send on
    // reconnecting is sent by hand.
    await page.evaluate(() => window.dispatchEvent(new Event("online")));
    await expect(note).toBeHidden();
  });

test("on a network that never answers, the map shows a note until its first tile", async ({
  page,
  context,
}) => {
  const waiting: Route[] = [];
  // Requests are collected and left unanswered, which unlike an abort gives the app no error to
  // react to.
  await context.route(/\/tiles\b/, (route) => void waiting.push(route));
  await openWithState(page, {});
  await page.getByRole("tab", { name: "Map page" }).click();
  const note = page.getByText("Map not available offline");
  await expect(note).toBeVisible();
  // One tile is enough; any others keep waiting.
  await waiting[0]!.continue();
  await expect(note).toBeHidden();
});
