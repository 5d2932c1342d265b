import { expect, type Page, test } from "@playwright/test";
import type { Trail } from "@/store/types";
import { needDeveloperTools } from "./developerTools";
import { openWithState, plantedPin } from "./plantState";
import { RecordedWalk, walkUntil } from "./recordedWalk";
import { Walker } from "./walker";

needDeveloperTools();

/** Walks north and then east, and back: the direct way between the ends is off the trail. */
const THERE = new RecordedWalk("there.jsonl");
const BACK = new RecordedWalk("back.jsonl");

function trailOf({ fixes }: RecordedWalk): Trail {
  const points = fixes.map(({ lat, lng, t, acc }) => ({
    latitude: lat,
    longitude: lng,
    t,
    accuracy: acc,
  }));
  const [startedAt, endedAt] = [points[0]!.t, points.at(-1)!.t];
  return { pinId: "walk", points, startedAt, endedAt, intervalM: 3 };
}

async function navigate(page: Page): Promise<void> {
  await page.getByRole("button", { name: /^Walk/ }).click();
  await page.getByRole("button", { name: "Navigate", exact: true }).click();
}

test("a recorded trail can be followed back to its start, and to its end", async ({ page }) => {
  await page.clock.install();
  const trail = trailOf(THERE);
  const walker = await Walker.start(page, { at: trail.points.at(-1)!, headingDeg: 270 });
  const { latitude, longitude } = trail.points[0]!;
  await openWithState(page, {
    unitSystem: "metric",
    pins: [plantedPin("Walk", { id: "walk", latitude, longitude })],
    trails: { walk: trail },
    hasSeenMagnetNotice: true,
  });
  const readout = (words: string) => page.getByRole("button", { name: words });
  const arrival = page.getByText("You're here").filter({ visible: true }).first();

  await BACK.begin(page, walker);
  await navigate(page);
  await expect(readout("ahead, 12 o'clock")).toBeVisible();
  await walkUntil(page, readout("to the left, 9 o'clock"));
  await walkUntil(page, arrival);

  await THERE.begin(page, walker);
  await navigate(page);
  await page.getByRole("button", { name: /trail start$/ }).click();
  await expect(readout("to the right, 3 o'clock")).toBeVisible();
  await walkUntil(page, readout("behind, 6 o'clock"));
  await walkUntil(page, arrival);
});
