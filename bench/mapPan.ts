import type { AddressInfo } from "node:net";
import { type Browser, chromium } from "@playwright/test";
import { serveFolder } from "../scripts/lib/serveFolder.mjs";
import type { Figure } from "./lib/figures.ts";

const RUNS = 4;
const PAN_MS = 2500;
/** A machine without a graphics processor draws maps as well, and is what this must be usable on. */
const DRAWN_BY_SOFTWARE = [
  "--use-angle=swiftshader",
  "--enable-unsafe-swiftshader",
  "--ignore-gpu-blocklist",
];

interface Pan {
  framesPerS: number;
  longestMs: number;
}

async function openMap(browser: Browser, url: string) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await page.goto(url);
  await page.locator("canvas").waitFor();
  // Tiles, glyphs and the trail have come by then.
  await page.waitForTimeout(8000);

  /** A finger that goes round: what lies under it stays about the same. */
  return async (): Promise<Pan> => {
    await page.bringToFront();
    const frames = page.evaluate(
      (panMs) =>
        new Promise<number[]>((resolve) => {
          const times: number[] = [];
          const take = (now: number) => {
            times.push(now);
            if (now - times[0]! < panMs) requestAnimationFrame(take);
            else resolve(times);
          };
          requestAnimationFrame(take);
        }),
      PAN_MS,
    );
    let isOver = false;
    void frames.then(() => (isOver = true));
    await page.mouse.move(265, 420);
    await page.mouse.down();
    for (let turn = 0; !isOver; turn += 0.08) {
      await page.mouse.move(195 + 70 * Math.cos(turn), 420 + 70 * Math.sin(turn));
    }
    await page.mouse.up();
    const times = await frames;
    const gaps = times.slice(1).map((time, i) => time - times[i]!);
    return {
      framesPerS: (1000 * gaps.length) / (times.at(-1)! - times[0]!),
      longestMs: Math.max(...gaps),
    };
  };
}

export default async function bench(): Promise<Figure[]> {
  const server = await serveFolder("dist/map", 0);
  const address = `http://localhost:${(server.address() as AddressInfo).port}/`;
  const browser = await chromium.launch({
    executablePath: process.env["CHROMIUM_PATH"],
    args: DRAWN_BY_SOFTWARE,
  });
  try {
    const panBare = await openMap(browser, `${address}?bare`);
    const panFull = await openMap(browser, address);
    const panCaches = await openMap(browser, `${address}?caches`);
    const bare: Pan[] = [];
    const full: Pan[] = [];
    const caches: Pan[] = [];
    // In turns, and the best of each: what else the machine does only ever takes frames away.
    for (let run = 0; run < RUNS; run++) {
      bare.push(await panBare());
      full.push(await panFull());
      caches.push(await panCaches());
    }
    const fps = (pans: Pan[]) => Math.max(...pans.map(({ framesPerS }) => framesPerS));
    const stallMs = Math.min(...full.map(({ longestMs }) => longestMs));
    return [
      {
        name: "frames of the bare map for each of one with 2,000 pins and a trail of 5,000 points",
        value: fps(bare) / fps(full),
        goal: 1.25,
        note: `${fps(full).toFixed(0)} against ${fps(bare).toFixed(0)} a second`,
      },
      {
        name: "frames of the bare map for each of one with 3,000 geocaches",
        value: fps(bare) / fps(caches),
        goal: 1.25,
        note: `${fps(caches).toFixed(0)} against ${fps(bare).toFixed(0)} a second`,
      },
      { name: "longest wait for a frame in that pan", value: stallMs, unit: "ms", goal: 200 },
    ];
  } finally {
    await browser.close();
    server.close();
  }
}
