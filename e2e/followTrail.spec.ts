import { expect, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { readMagnetNotice } from "./markPin";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const START = { latitude: 46.56, longitude: 7.89 };
const LEG_M = 150;
const CORNER = destinationPoint(START.latitude, START.longitude, 0, LEG_M);
const END = destinationPoint(CORNER.latitude, CORNER.longitude, 90, LEG_M);
const WALK = { speedMps: 15 };

/** Around a corner: who went straight to the other end would leave the trail. */
function bentTrail() {
  const leg = (from: LatLng, bearingDeg: number) =>
    Array.from({ length: 15 }, (_, at) =>
      destinationPoint(from.latitude, from.longitude, bearingDeg, at * 10),
    );
  const points = [...leg(START, 0), ...leg(CORNER, 90), END].map((place, at) => ({
    ...place,
    t: 1_700_000_000_000 + at * 7000,
    accuracy: 5,
  }));
  const [startedAt, endedAt] = [points[0]!.t, points.at(-1)!.t];
  return { pinId: "walk", points, startedAt, endedAt, intervalM: 3 };
}

test("a recorded trail leads back to its start, and on to its end", async ({ page }) => {
  const walker = await Walker.start(page, { at: END, headingDeg: 270 });
  await openWithState(page, {
    unitSystem: "metric",
    pins: [plantedPin("Walk", { id: "walk", ...START })],
    trails: { walk: bentTrail() },
  });
  await page.getByRole("button", { name: /^Walk/ }).click();
  await page.getByRole("button", { name: "Navigate", exact: true }).click();
  await readMagnetNotice(page);
  const arrival = page.getByText("You're here").filter({ visible: true }).first();
  await walker.walkTo(CORNER, WALK);
  await expect(arrival).toBeHidden();
  await walker.turnTo(180);
  await walker.walkTo(START, WALK);
  await expect(arrival).toBeVisible({ timeout: 15_000 });

  await page.getByRole("button", { name: /trail start$/ }).click();
  // What a screen reader was told stands for ten seconds.
  await expect(arrival).toBeHidden({ timeout: 15_000 });
  await walker.turnTo(0);
  await walker.walkTo(CORNER, WALK);
  await walker.turnTo(90);
  await walker.walkTo(END, WALK);
  await expect(arrival).toBeVisible({ timeout: 15_000 });
});
