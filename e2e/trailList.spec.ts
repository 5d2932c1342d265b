/*
 * Checks that trails are listed apart from other pins, with figures computed from planted trails
 * of known length, duration, steps and heights.
 */
import { expect, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import { trailLengthM } from "@/geo/trail/trailPath";
import type { Trail } from "@/store/types";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const START = { latitude: 46.56, longitude: 7.89 };
const MINUTE_MS = 60_000;

function walk(pinId: string, minutes: number, steps: number): Trail {
  // Sixty points 50 m apart make 59 gaps, so the trail is 2950 m long. Dividing by 59 puts the
  // last point exactly at the given number of minutes.
  const points = Array.from({ length: 60 }, (_, at) => ({
    ...destinationPoint(START.latitude, START.longitude, 90, at * 50),
    t: 1_700_000_000_000 + (at * minutes * MINUTE_MS) / 59,
    accuracy: 5,
  }));
  // The heights follow a sine: 120 m up, 240 m down, then 120 m back up to 800 and 32 m more,
  // which makes the 272 m of ascent expected below.
  return {
    pinId,
    points,
    steps,
    startedAt: points[0]!.t,
    endedAt: points.at(-1)!.t,
    intervalM: 3,
    elevation: {
      altitudesM: Array.from({ length: 60 }, (_, at) => 800 + 120 * Math.sin(at / 9)),
      spacingM: trailLengthM(points) / 59,
      lengthM: trailLengthM(points),
      provider: "opentopodata",
      fetchedAt: 1_700_000_000_000,
    },
  };
}

test("trails have a list of their own, with their figures and heights", async ({ page }) => {
  await Walker.start(page, { at: START });
  await openWithState(page, {
    unitSystem: "metric",
    elevationUnitSystem: "metric",
    trailsTab: true,
    pins: [
      plantedPin("Hut", { id: "hut" }),
      plantedPin("Ridge", { id: "ridge" }),
      plantedPin("Lake", { id: "lake" }),
    ],
    trails: { ridge: walk("ridge", 45, 3900), lake: walk("lake", 50, 4000) },
  });
  await expect(page.getByRole("button", { name: /^Hut/ })).toBeVisible();
  await expect(page.getByRole("button", { name: /^Ridge/ })).toHaveCount(0);
  await page.getByRole("button", { name: "Trails" }).click();
  await expect(
    page.getByRole("button", {
      name: /^Ridge, trail 3\.0 km, start Nearby, end 3\.0 km, 45 min, 3900 steps, 272 m up/,
    }),
  ).toBeVisible();
  // The totals add the exact values: 2 * 2950 m is 5.9 km, whereas two rounded 3.0 km would give
  // 6.0. 45 and 50 minutes make 1h 35m.
  await expect(page.getByLabel("Totals: 5.9 km, 1h 35m, 7900 steps")).toBeVisible();
  await expect(page.getByRole("button", { name: /^Hut/ })).toHaveCount(0);
});
