/*
 * Records a trail, kills the browser in the middle of it and continues further north in a new
 * browser on the same profile folder. The lengths shown on the page before the kill and at the end
 * are then compared with the trail read directly from IndexedDB.
 */
import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { setTimeout as wait } from "node:timers/promises";
import { expect, type Page, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import { TRAIL_GAP_MIN_INTERVALS, TRAIL_GAP_MIN_MS } from "@/geo/trail/trailConstants";
import { trailLengthM } from "@/geo/trail/trailPath";
import { splitTrailAtGaps } from "@/geo/trail/trailRuns";
import type { Trail } from "@/store/types";
import { launch, type OwnBrowser } from "./ownBrowser";
import { openWithState } from "./plantState";
import { Walker } from "./walker";

const START = { latitude: 46.56, longitude: 7.89 };
/**
 * At this speed, the 5 s that may be lost are 50 m.
 */
const SPEED_MPS = 10;
/** Up to this many seconds of the recording may be lost. */
const LOST_S = 5;
const north = (metres: number) => destinationPoint(START.latitude, START.longitude, 0, metres);

async function shownLengthM(page: Page): Promise<number> {
  const text = await page
    .getByText(/^Recording trail · /)
    .first()
    .textContent();
  // Joins all digits of the text, so "153 m" gives 153. A value with decimals would come out too
  // large, which is why the test plants metric units and precise distances.
  return Number(text!.replace(/[^\d]/g, ""));
}

/** The only trail in the browser's storage. */
function storedTrail(page: Page): Promise<Trail | null> {
  return page.evaluate(
    () =>
      new Promise((resolve) => {
        const opening = indexedDB.open("pellmora");
        opening.onsuccess = () => {
          const range = IDBKeyRange.bound("pellmora-store/trails/", "pellmora-store/trails/\uffff");
          const reading = opening.result.transaction("texts").objectStore("texts").getAll(range);
          reading.onsuccess = () => {
            opening.result.close();
            resolve(reading.result[0] ? JSON.parse(reading.result[0] as string) : null);
          };
        };
      }),
  );
}

test("a recording continues after the browser was killed, with a gap", async ({ baseURL }) => {
  const folder = await mkdtemp(join(tmpdir(), "killed-walk-"));
  let running: OwnBrowser | undefined;
  // Each call starts a browser on the same folder, so the second finds what the first has stored.
  const open = async () => {
    running = await launch(folder);
    return running.browser.contexts()[0]!.newPage();
  };
  const kill = async () => {
    await running?.kill();
    running = undefined;
  };
  try {
    const page = await open();
    const walker = await Walker.start(page, { at: START });
    const settings = { unitSystem: "metric", preciseDistance: true } as const;
    await openWithState(page, { ...settings, hasSeenPageRecordingNote: true }, baseURL);
    await page.getByRole("button", { name: "Actions" }).click();
    await page.getByRole("button", { name: "Record trail" }).click();
    // Not awaited: the 1000 m would take 100 s, and the kill ends the walk early.
    void walker.walkTo(north(1000), { speedMps: SPEED_MPS });
    await expect.poll(() => shownLengthM(page), { timeout: 60_000 }).toBeGreaterThan(150);
    // Read just before the kill, as the measure for what has to survive it.
    const shownM = await shownLengthM(page);
    await kill();

    // A shorter pause wouldn't reach the minimum duration that the split below uses to recognise a
    // gap.
    await wait(TRAIL_GAP_MIN_MS);
    const again = await open();
    // The first walk ended soon after 150 m, so starting at 800 m leaves the gap of about 600 m.
    const later = await Walker.start(again, { at: north(800) });
    await again.goto(baseURL!);
    // The user has to move: at rest there is only one position, perhaps before the recording continues.
    const walk = later.walkTo(north(1100), { speedMps: SPEED_MPS });
    await expect.poll(() => shownLengthM(again), { timeout: 60_000 }).toBeGreaterThan(shownM + 30);
    // The final length is read after the walk has ended, or it would still grow.
    await walk;
    const finalM = await shownLengthM(again);
    // At most another 300 m are recorded; the gap of about 600 m doesn't count.
    expect(finalM).toBeLessThan(shownM + 400);
    await again.getByRole("button", { name: /^Recording trail from/ }).click();
    await again.getByRole("button", { name: "Stop and save" }).click();
    await again.getByRole("dialog").getByRole("button", { name: "Stop", exact: true }).click();

    // Saving may finish after the dialog has closed, so the trail is polled for.
    await expect.poll(() => storedTrail(again)).not.toBeNull();
    const { points, intervalM } = (await storedTrail(again))!;
    const { runs } = splitTrailAtGaps(points, intervalM, TRAIL_GAP_MIN_INTERVALS, TRAIL_GAP_MIN_MS);
    // One run from before the kill and one from after it.
    expect(runs).toHaveLength(2);
    // If 153 m were shown, at least 103 m must be stored.
    expect(trailLengthM(runs[0]!)).toBeGreaterThanOrEqual(shownM - LOST_S * SPEED_MPS);
    // The stored trail has to leave out the gap like the display does; the two may differ by 20 m,
    // two seconds of walking.
    expect(Math.abs(trailLengthM(points) - finalM)).toBeLessThanOrEqual(2 * SPEED_MPS);
  } finally {
    await kill();
    await rm(folder, { recursive: true, force: true, maxRetries: 5 });
  }
});
