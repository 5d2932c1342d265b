import type { AddressInfo } from "node:net";
import { chromium, type Page } from "@playwright/test";
import { serveFolder } from "../../scripts/lib/serveFolder.mjs";

const RUNS = 4;
const PAN_MS = 2500;
/** Draws without a GPU, so that the figures don't depend on the machine having one. */
const SOFTWARE_RENDERING = [
  "--use-angle=swiftshader",
  "--enable-unsafe-swiftshader",
  "--ignore-gpu-blocklist",
];

export interface Pan {
  framesPerS: number;
  longestMs: number;
}

/** Opens a map and returns a function that pans it and measures its frames. */
export async function openMap(page: Page, url: string) {
  await page.goto(url);
  await page.locator("canvas").waitFor();
  // Waits until tiles, glyphs and the trail are loaded.
  await page.waitForTimeout(8000);

  /** Drags the map in circles, so that the same area stays in view. */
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

/** Pans the maps in turns, several times each: the best run is the least disturbed by other load. */
export async function panInTurns(...maps: (() => Promise<Pan>)[]): Promise<Pan[][]> {
  const pans = maps.map((): Pan[] => []);
  for (let run = 0; run < RUNS; run++) {
    for (const [index, pan] of maps.entries()) pans[index]!.push(await pan());
  }
  return pans;
}

export const bestFps = (pans: Pan[]) => Math.max(...pans.map(({ framesPerS }) => framesPerS));

interface Maps {
  address: string;
  newPage: () => Promise<Page>;
}

/** Runs the work with a server for the map pages and a browser. */
export async function withMaps<T>(work: (maps: Maps) => Promise<T>): Promise<T> {
  const server = await serveFolder("dist/map", 0);
  const browser = await chromium.launch({
    executablePath: process.env["CHROMIUM_PATH"],
    args: SOFTWARE_RENDERING,
  });
  try {
    return await work({
      address: `http://localhost:${(server.address() as AddressInfo).port}/`,
      newPage: () => browser.newPage({ viewport: { width: 390, height: 844 } }),
    });
  } finally {
    await browser.close();
    server.close();
  }
}
