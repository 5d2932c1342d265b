import { existsSync, readdirSync, readFileSync, statSync } from "node:fs";
import type { AddressInfo } from "node:net";
import { join } from "node:path";
import { type BrowserContext, chromium } from "@playwright/test";
import { serveFolder } from "../scripts/lib/serveFolder.mjs";
import type { Figure } from "./lib/figures.ts";

const RUNS = 9;

/** From the navigation's start until the button takes a press, with nothing in the cache. */
async function timeToButton(context: BrowserContext, url: string, name: string): Promise<number> {
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send("Network.setCacheDisabled", { cacheDisabled: true });
  const begin = performance.now();
  await page.goto(url, { waitUntil: "commit" });
  await page.getByRole("button", { name }).click({ timeout: 30_000 });
  const taken = performance.now() - begin;
  await page.close();
  return taken;
}

/** What the page asks for before it can show anything: the scripts named in its head. */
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
  if (!existsSync("dist/web/index.html")) throw new Error("The browser build is missing");
  const app = await serveFolder("dist/web", 0);
  const empty = await serveFolder("dist/empty", 0);
  const address = (server: typeof app) =>
    `http://localhost:${(server.address() as AddressInfo).port}/`;
  const browser = await chromium.launch({ executablePath: process.env["CHROMIUM_PATH"] });
  try {
    const context = await browser.newContext({
      viewport: { width: 390, height: 844 },
      permissions: ["geolocation"],
      geolocation: { latitude: 47, longitude: 8, accuracy: 5 },
    });
    const first = await context.newPage();
    await first.goto(address(app));
    await first.getByRole("button", { name: "Skip" }).click();
    await first.getByRole("button", { name: "Actions" }).waitFor();
    // The stored state follows a change by a second.
    await first.waitForTimeout(1500);
    await first.close();

    // In turns, and the quickest of each: what else the machine does only ever adds time.
    let emptyMs = Infinity;
    let appMs = Infinity;
    for (let run = 0; run < RUNS; run++) {
      emptyMs = Math.min(emptyMs, await timeToButton(context, address(empty), "Ready"));
      appMs = Math.min(appMs, await timeToButton(context, address(app), "Actions"));
    }
    return [
      {
        name: "cold start to the first press on the floating button, against an empty app",
        value: appMs / emptyMs,
        goal: 2,
        note: `${appMs.toFixed(0)} ms against ${emptyMs.toFixed(0)} ms; the start loads ${startSizeKb("dist/web").toFixed(0)} KB of scripts`,
      },
    ];
  } finally {
    await browser.close();
    app.close();
    empty.close();
  }
}
