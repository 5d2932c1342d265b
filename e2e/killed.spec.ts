/*
 * Kills a browser again and again while groups are being folded, and measures the age of the
 * oldest change that was lost. Each round starts a browser on the same profile folder, reads the
 * restored groups, turns them into the number of the last kept change and looks up when the next
 * one was made. The page reports those times to the test process, where they survive the kill.
 */
import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { setTimeout as wait } from "node:timers/promises";
import { expect, type Page, test } from "@playwright/test";
import { launch, type OwnBrowser } from "./ownBrowser";
import { openWithState, plantedPin } from "./plantState";

/**
 * Number of kills. `KILLS=200 npx playwright test killed` on an idle machine is a thorough test;
 * the default only finds gross errors.
 */
const KILLS = Number(process.env["KILLS"] ?? 12);
/**
 * The thorough run also has the stricter limit.
 */
const KEPT_AFTER_MS = process.env["KILLS"] ? 100 : 500;

/**
 * Each change folds or unfolds one group, in the order of a Gray code: no state occurs twice, so
 * the restored state shows which changes were kept.
 */
const GROUPS = 10;
/**
 * Ten groups give 1024 states, after which the numbering starts over.
 */
const PICTURES = 2 ** GROUPS;
/**
 * The lowest set bit of the number picks the group: 6 is binary 110, so change 6 moves group 1.
 * Change 1024 would pick group 10 and is capped at 9, which unfolds the last group and returns to
 * the first state.
 */
const groupOf = (change: number) => Math.min(31 - Math.clz32(change & -change), GROUPS - 1);

/**
 * Decodes the Gray code from the highest group down: each binary digit is the group's state XOR
 * the digit before it. With groups 0 and 1 folded, group 1 gives 1 and group 0 gives 1 * 2 + (1 ^
 * 1) = 2, so two changes were made.
 */
function changesIn(picture: boolean[]): number {
  let change = 0;
  for (let group = GROUPS - 1; group >= 0; group--) {
    change = change * 2 + (Number(picture[group]) ^ (change & 1));
  }
  return change;
}

async function changesKept(page: Page): Promise<number> {
  // `\d` matches one digit, enough for the names 0 to 9. The headers must appear in the order of
  // the groups, since the index in the picture is the group.
  const headers = page.getByRole("button", { name: /^Group \d, 1 pin/ });
  await expect(headers).toHaveCount(GROUPS, { timeout: 60_000 });
  const picture = await headers.evaluateAll((all) =>
    all.map((header) => header.getAttribute("aria-expanded") === "false"),
  );
  return changesIn(picture);
}

/** Folds and unfolds groups continuously and reports each change. */
async function keepChanging(page: Page, groups: number[]): Promise<void> {
  await page.evaluate((order) => {
    const { changed } = window as unknown as { changed: (at: number) => void };
    const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
    async function change(): Promise<void> {
      for (const group of order) {
        const header = document.querySelector<HTMLElement>(`[aria-label^="Group ${group},"]`)!;
        const before = header.ariaExpanded;
        header.click();
        changed(Date.now());
        // The next click waits until this one shows, so the groups change strictly in the given
        // order.
        while (header.ariaExpanded === before) await pause(5);
        await pause(Math.random() * 150);
      }
    }
    // Not awaited, so `evaluate` returns while the page goes on clicking until the kill.
    void change();
  }, groups);
}

test("whenever the browser is killed, what was changed before is kept", async ({ baseURL }) => {
  test.setTimeout(60_000 + KILLS * 60_000);
  const folder = await mkdtemp(join(tmpdir(), "killed-"));
  const groups = Array.from({ length: GROUPS }, (_, index) => ({
    id: `group${index}`,
    name: `Group ${index}`,
    color: "green",
    createdAt: 0,
    collapsed: false,
  }));
  const pins = groups.map(({ id }) => plantedPin(id, { groupId: id }));
  let running: OwnBrowser | undefined;
  let killedAt = 0;
  let changedAt: number[] = [];
  /** Age of the oldest change that was lost by a kill. */
  let longestLossMs = 0;
  try {
    // The first round has no kill to judge, hence one round more than `KILLS`.
    for (let kill = 0, before = 0; kill <= KILLS; kill++) {
      running = await launch(folder);
      const [context] = running.browser.contexts();
      const page = await context!.newPage();
      await page.setViewportSize({ width: 390, height: 1600 });
      if (kill === 0) await openWithState(page, { groups, pins }, baseURL);
      else await page.goto(baseURL!);

      const now = await changesKept(page);
      // The difference is the number of kept changes, and thus the index of the first lost one.
      // From 1020 to 3 it is (3 - 1020 + 1024) % 1024 = 7, so the eighth was lost. If all were
      // kept, there is no entry. A round makes at most 500 changes, fewer than 1024, so the result
      // is unambiguous.
      const lost = changedAt[(now - before + PICTURES) % PICTURES];
      if (lost !== undefined) longestLossMs = Math.max(longestLossMs, killedAt - lost);
      before = now;

      changedAt = [];
      await page.exposeFunction("changed", (at: number) => void changedAt.push(at));
      await keepChanging(
        page,
        Array.from({ length: 500 }, (_, index) => groupOf(((now + index) % PICTURES) + 1)),
      );
      await wait(300 + Math.random() * 2000);
      killedAt = Date.now();
      await running.kill();
      // Keeps `finally` from killing the same browser twice.
      running = undefined;
    }
  } finally {
    await running?.kill();
    await rm(folder, { recursive: true, force: true, maxRetries: 5 });
  }
  console.log(`${KILLS} kills; the oldest change lost was ${longestLossMs} ms old`);
  expect(longestLossMs).toBeLessThan(KEPT_AFTER_MS);
});
