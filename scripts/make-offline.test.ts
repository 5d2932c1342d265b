/*
 * Runs the real script on a small made-up build in a temporary folder under dist, then reads the
 * list of files back out of the service worker that it wrote.
 */
import { execFileSync } from "node:child_process";
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { basename, dirname, join } from "node:path";
import { expect, onTestFinished, test } from "vitest";

test("a publisher's own files aren't cached for offline use", () => {
  mkdirSync("dist", { recursive: true });
  const folder = mkdtempSync("dist/offline-");
  onTestFinished(() => rmSync(folder, { recursive: true }));
  // In sorted order, as the script sorts its list and the comparison below depends on order.
  const own = ["/_expo/index.js", "/assets/pin.png", "/favicon.ico", "/vendor/worker.js"];
  const others = ["/index.html", "/_redirects", "/.well-known/assetlinks.json"];
  for (const file of [...own, ...others].map((name) => join(folder, name))) {
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, "");
  }
  // The script looks in dist itself, so it gets the bare folder name.
  execFileSync(process.execPath, ["scripts/make-offline.mjs", basename(folder)]);
  const script = readFileSync(join(folder, "service-worker.js"), "utf8");
  expect(JSON.parse(/FILES = ([^;]+)/.exec(script)![1]!)).toEqual(["/", ...own]);
});
