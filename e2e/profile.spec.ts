/*
 * Lays a finger on the elevation chart of a planted trail and compares the height and distance
 * shown with values known in advance. The trail is 4 km long and has three altitudes, so that its
 * start, middle and end each have a round result. Without a finger, the chart shows the total
 * climb and descent.
 */
import { expect, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import { trailLengthM } from "@/geo/trail/trailPath";
import { layFinger, restFinger } from "./finger";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const START = { latitude: 46.56, longitude: 7.89 };

test("touching the elevation chart shows height and distance at that place", async ({ page }) => {
  await Walker.start(page, { at: START });
  // 41 points, 100 m and one minute apart, make 40 gaps and so about 4,000 m to the east.
  const points = Array.from({ length: 41 }, (_, at) => ({
    ...destinationPoint(START.latitude, START.longitude, 90, at * 100),
    t: 1_700_000_000_000 + at * 60_000,
    accuracy: 5,
  }));
  const lengthM = trailLengthM(points);
  // Half the length as spacing puts the three altitudes at 0, 2 and 4 km: 800 to 1000 m is 200 m
  // up, 1000 to 900 m is 100 m down.
  const profile = { spacingM: lengthM / 2, lengthM, provider: "test", fetchedAt: 0 };
  await openWithState(page, {
    unitSystem: "metric",
    elevationUnitSystem: "metric",
    pins: [plantedPin("Ridge", { id: "ridge" })],
    trails: {
      ridge: {
        pinId: "ridge",
        points,
        startedAt: points[0]!.t,
        endedAt: points.at(-1)!.t,
        intervalM: 3,
        elevation: { ...profile, altitudesM: [800, 1000, 900] },
      },
    },
  });
  await page.getByRole("button", { name: /^Ridge/ }).click();
  await page.getByRole("button", { name: "Edit", exact: true }).click();
  await page.getByRole("dialog").getByRole("tab", { name: "Map" }).click();
  const chart = page.getByRole("img", { name: /^Elevation\. 200 m up, 100 m down/ });
  // The finger needs coordinates in the viewport, so the chart is scrolled into view before its
  // box is read.
  await chart.scrollIntoViewIfNeeded();
  await expect(chart).toContainText("↑ 200 m · ↓ 100 m");

  const { x, y, width, height } = (await chart.boundingBox())!;
  // Half a pixel inside the edge still touches the chart and rounds to 0 m.
  const finger = await layFinger(page, x + 0.5, y + height / 2);
  await expect(chart).toContainText("Elevation · 800 m · 0 m");
  await finger.moveTo(x + width / 2);
  // The thousands separator is optional.
  await expect(chart).toContainText(/Elevation · 1,?000 m · 2\.0 km/);
  await finger.moveTo(x + width - 0.5);
  await expect(chart).toContainText("Elevation · 900 m · 4.0 km");
  await finger.lift();
  await expect(chart).toContainText("↑ 200 m · ↓ 100 m");

  // The resting finger must give the same reading as the middle of the chart, and lifting it must
  // bring the totals back.
  const lift = await restFinger(chart);
  await expect(chart).toContainText(/Elevation · 1,?000 m · 2\.0 km/);
  await lift();
  await expect(chart).toContainText("↑ 200 m · ↓ 100 m");
});
