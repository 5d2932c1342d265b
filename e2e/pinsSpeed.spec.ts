/*
 * Measures how a list of 2,000 pins copes with steps, opening, scrolling and being covered by the
 * guidance. Each test puts a Walker at HERE before openWithState plants the pins. Two tests count
 * draws: they empty the record after the setup, move the walker, call lookAwayAndBack and read the
 * record again. The middle test takes its times inside the page and hands them to report.
 */
import { expect, type Page, test } from "@playwright/test";
import { report } from "../bench/lib/figures";
import { watchDraws } from "./draws";
import { lookAwayAndBack } from "./lookAway";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const HERE = { latitude: 46.56, longitude: 7.89 };
const PINS = 2000;

/**
 * A degree of latitude is about 111.195 km, so north(0.05) lies 50 m closer to the pins, which are
 * all due north of HERE.
 */
const north = (km: number) => ({
  latitude: HERE.latitude + km / 111.195,
  longitude: HERE.longitude,
});

/** Distances are chosen so that a few steps change only the text of the first pin, at 28.52 km. */
const pins = Array.from({ length: PINS }, (_, index) =>
  plantedPin(`Pin ${index}`, {
    ...north(index === 0 ? 28.52 : 30.2 + (index % 50)),
    groupId: index % 3 === 0 ? "huts" : null,
    favorite: index % 10 === 0,
  }),
);
const groups = [{ id: "huts", name: "Huts", color: "green", createdAt: 0, collapsed: false }];
const firstRow = (page: Page) => page.getByRole("button", { name: /^Pin 0,/ });

test("with 2,000 pins, a step draws only the rows again whose texts it changes", async ({
  page,
}) => {
  const draws = await watchDraws(page);
  const drawnRows = async () => (await draws.take()).filter((name) => name !== "");
  const walker = await Walker.start(page, { at: HERE });
  await openWithState(page, { pins, groups, unitSystem: "metric" });
  await expect(firstRow(page)).toHaveAccessibleName("Pin 0, 29 km");
  // Discards the draws of the first display, which would otherwise count towards the first step.
  await drawnRows();

  // About 76 m to the east leave a distance of 28.52 km to the north practically unchanged, so no
  // text changes.
  await walker.walkTo({ ...HERE, longitude: HERE.longitude + 0.001 }, { speedMps: 100 });
  await lookAwayAndBack(page);
  expect(await drawnRows()).toEqual([]);

  // Now 28.52 km becomes 28.47 km, and "29 km" turns into "28 km". A pin at 30.2 km comes to 30.15
  // km and keeps its "30 km".
  await walker.walkTo(north(0.05), { speedMps: 100 });
  await lookAwayAndBack(page);
  await expect(firstRow(page)).toHaveAccessibleName("Pin 0, 28 km");
  expect(await drawnRows()).toEqual(["Pin 0"]);

  // Opening a pin doesn't render the other rows.
  await firstRow(page).click();
  await expect(page.getByRole("dialog", { name: "Pin 0 options" })).toBeVisible();
  // The sets let Pin 0 be drawn more than once here, while the check after the walk demands
  // exactly one draw.
  expect(new Set(await drawnRows())).toEqual(new Set(["Pin 0"]));
});

test("2,000 pins are there at once and scroll smoothly", { tag: "@speed" }, async ({ page }) => {
  await Walker.start(page, { at: HERE });
  // Starting on the settings keeps the list hidden until the timed press.
  await openWithState(page, { pins, groups, lastTab: "settings" });
  await page.getByRole("button", { name: /^Trash/ }).waitFor();
  const shownAfterMs = await page.evaluate(async () => {
    const tab = document.querySelector<HTMLElement>('[role=tab][aria-label^="Locations"]')!;
    const begin = performance.now();
    tab.click();
    const isShown = () =>
      document.querySelector('[aria-label^="Pin 0,"]')?.checkVisibility({ opacityProperty: true });
    // The promise resolves with the next frame, so the result is exact to about one frame.
    while (!isShown()) await new Promise(requestAnimationFrame);
    return performance.now() - begin;
  });
  report({
    name: "2,000 pins after a press on their tab",
    value: shownAfterMs,
    unit: "ms",
    goal: 300,
  });

  const { scrolledPx, lateFrames, frames } = await page.evaluate(async () => {
    let list = document.querySelector<HTMLElement>('[aria-label^="Pin 0,"]')!;
    // Climbs from the row to its scrolling ancestor. Overflowing content alone isn't enough, as an
    // element that doesn't scroll can have it too.
    while (list.scrollHeight <= list.clientHeight || getComputedStyle(list).overflowY !== "auto") {
      list = list.parentElement!;
    }
    const times: number[] = [];
    for (let last = performance.now(); times.length < 240;) {
      const now = await new Promise(requestAnimationFrame);
      times.push(now - last);
      last = now;
      list.scrollTop += 30;
    }
    return {
      scrolledPx: list.scrollTop,
      frames: times.length,
      lateFrames: times.filter((ms) => ms > 20).length,
    };
  });
  // 240 frames of 30 px make 7,200 px. A list that ends early or doesn't scroll stays below the
  // limit, and its frame times would say nothing.
  expect(scrolledPx).toBeGreaterThan(7000);
  const latePercent = (lateFrames / frames) * 100;
  report({ name: "late frames while 2,000 pins scroll", value: latePercent, unit: "%", goal: 10 });
});

test("the list isn't drawn while the guidance covers it, and is up to date afterwards", async ({
  page,
}) => {
  const draws = await watchDraws(page);
  const walker = await Walker.start(page, { at: HERE });
  await openWithState(page, {
    pins: pins.slice(0, 2),
    unitSystem: "metric",
    hasSeenMagnetNotice: true,
  });
  await expect(firstRow(page)).toHaveAccessibleName("Pin 0, 29 km");
  await firstRow(page).click();
  await page.getByRole("button", { name: "Navigate", exact: true }).click();
  await expect(page.getByRole("heading", { name: "Finding Pin 0" })).toBeVisible();
  await lookAwayAndBack(page);
  await draws.take();

  await walker.walkTo(north(0.05), { speedMps: 100 });
  await lookAwayAndBack(page);
  expect((await draws.take()).filter((name) => name !== "")).toEqual([]);
  await page.goBack();
  await expect(firstRow(page)).toHaveAccessibleName("Pin 0, 28 km");
});
