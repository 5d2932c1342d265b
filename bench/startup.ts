import { readdirSync, readFileSync, statSync } from "node:fs";
import type { AddressInfo } from "node:net";
import { join } from "node:path";
import { type BrowserContext, chromium } from "@playwright/test";
import { openWithState, plantedPin } from "../e2e/plantState.ts";
import { serveFolder } from "../scripts/lib/serveFolder.mjs";
import type { Figure } from "./lib/figures.ts";

const RUNS = 9;
/** CPU throttling, for a phone that is slower than this machine. */
const SLOWDOWN = 4;
const PINS = Array.from({ length: 20 }, (_, index) => plantedPin(`Pin ${index}`));
const PIN = /^Pin 0,/;

interface Start {
  url: string;
  /** Name of the button that is pressed. */
  button: RegExp;
  /** Selector of what the press shows. */
  effect: string;
}

/** Time from the navigation to the first press, with an empty cache. Fails if the press is lost. */
async function timeToPress(context: BrowserContext, { url, button, effect }: Start) {
  const page = await context.newPage();
  await page.addInitScript(() => {
    addEventListener("click", () => performance.mark("press"), { capture: true });
  });
  const devtools = await context.newCDPSession(page);
  await devtools.send("Network.setCacheDisabled", { cacheDisabled: true });
  await devtools.send("Emulation.setCPUThrottlingRate", { rate: SLOWDOWN });
  await page.goto(url, { waitUntil: "commit" });
  await page.getByRole("button", { name: button }).click({ timeout: 30_000 });
  await page.locator(effect).waitFor({ timeout: 30_000 });
  const pressMs = await page.evaluate(() => performance.getEntriesByName("press")[0]!.startTime);
  await page.close();
  return pressMs;
}

/** Size of the scripts named in the page's head, which load before anything is shown. */
function startSizeKb(folder: string): number {
  const html = readFileSync(join(folder, "index.html"), "utf8");
  const scripts = readdirSync(join(folder, "_expo/static/js/web"));
  return (
    scripts
      .filter((script) => html.includes(script))
      .reduce(
        (sum, script) => sum + statSync(join(folder, "_expo/static/js/web", script)).size,
        0,
      ) / 1024
  );
}

export default async function bench(): Promise<Figure[]> {
  const app = await serveFolder("dist/release", 0);
  const empty = await serveFolder("dist/empty", 0);
  const address = (server: typeof app) =>
    `http://localhost:${(server.address() as AddressInfo).port}`;
  const browser = await chromium.launch({ executablePath: process.env["CHROMIUM_PATH"] });
  try {
    const context = await browser.newContext({
      // The app's service worker would serve scripts that are compiled already, the empty app has none.
      serviceWorkers: "block",
      viewport: { width: 390, height: 844 },
      permissions: ["geolocation"],
      geolocation: { latitude: 46.56, longitude: 7.89, accuracy: 5 },
    });
    const first = await context.newPage();
    await openWithState(first, { pins: PINS }, address(app));
    await first.getByRole("button", { name: PIN }).waitFor();
    await first.close();

    // The shortest of several runs, in turns: other load on the machine only adds time.
    let emptyMs = Infinity;
    let appMs = Infinity;
    for (let run = 0; run < RUNS; run++) {
      const emptyStart = { url: address(empty), button: /Ready/, effect: "text=Pressed" };
      emptyMs = Math.min(emptyMs, await timeToPress(context, emptyStart));
      const appStart = { url: address(app), button: PIN, effect: "role=dialog" };
      appMs = Math.min(appMs, await timeToPress(context, appStart));
    }
    return [
      {
        name: `cold start to the first press on a pin, against an empty app, ${SLOWDOWN} times slowed`,
        value: appMs / emptyMs,
        // The router, the state and a tab bar alone take 1.4 times as long as an empty app.
        goal: 2,
        note: `${appMs.toFixed(0)} ms against ${emptyMs.toFixed(0)} ms; the start loads ${startSizeKb("dist/release").toFixed(0)} KB of scripts`,
      },
    ];
  } finally {
    await browser.close();
    app.close();
    empty.close();
  }
}
