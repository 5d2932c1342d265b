import { expect, test } from "@playwright/test";
import { openWithState, plantedPin } from "./plantState";

test("without a network the map shows a note and the pins, and loads once it is back", async ({
  page,
  context,
}) => {
  const map = /\/(planet|tiles|fonts)\b/;
  await context.route(map, (route) => route.abort("internetdisconnected"));
  await openWithState(page, {
    pins: [plantedPin("Hut"), plantedPin("Spring", { longitude: 7.9 })],
  });
  await page.getByRole("tab", { name: "Map page" }).click();
  const note = page.getByText("Map not available offline");
  await expect(note).toBeVisible();
  await expect(page.getByRole("button", { name: "Hut" })).toBeVisible();

  await context.unroute(map);
  await page.evaluate(() => window.dispatchEvent(new Event("online")));
  await expect(note).toBeHidden();
});
