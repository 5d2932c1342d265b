/*
 * Checks that a weather answer reaches the compass as a wind marker, a card and a button. The
 * request is answered by the test itself, and the expected words follow from the numbers in that
 * answer.
 */
import { expect, test } from "@playwright/test";
import { openWithState } from "./plantState";
import { Walker } from "./walker";

const HERE = { latitude: 46.56, longitude: 7.89 };

test("the compass shows the weather and the direction of the wind", async ({ page }) => {
  const walker = await Walker.start(page, { at: HERE, headingDeg: 0 });
  // Set up before the app opens, or its first request could go out unanswered by the test.
  await page.route(/\/weather\?/, (route) =>
    route.fulfill({
      json: {
        current: {
          temperatureC: 8.4,
          windFromDeg: 135,
          windSpeedKph: 20,
          windGustKph: 32,
          conditionCode: "Rain",
        },
      },
    }),
  );
  await openWithState(page, {
    lastTab: "compass",
    showWeather: true,
    temperatureUnit: "celsius",
    unitSystem: "metric",
  });
  await expect(page.getByRole("img", { name: "Wind from SE, 20 km/h" })).toBeVisible();
  // The marker stands where the wind comes from, so facing 135°, south-east, opens its card.
  await walker.turnTo(135);
  const card = page.getByRole("img", { name: "Wind, Wind from 135° SE, 20 km/h" });
  await expect(card).toBeVisible();
  await expect(page.getByText("20 km/h · gusts 32 km/h")).toBeVisible();

  await walker.turnTo(0);
  await expect(card).toBeHidden();
  // The button rounds the 8.4° of the answer to 8°.
  await page.getByRole("button", { name: "Weather for your location, Rain, 8°" }).click();
  await expect(page.getByRole("dialog", { name: "Weather" })).toBeVisible();
});
