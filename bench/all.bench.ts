/// <reference types="vite/client" />
import { test } from "vitest";
import { type Bench, report } from "./lib/figures.ts";

/**
 * Makes a test of each other module in this folder, which awaits its default export and prints the
 * returned figures.
 */
const files = import.meta.glob<{ default: Bench }>([
  "./*.ts",
  "!./all.bench.ts",
  "!./vitest.config.ts",
]);

for (const [file, load] of Object.entries(files)) {
  test(file.replace(/^\.\/|\.ts$/g, ""), async () => {
    for (const figure of await (await load()).default()) report(figure);
  });
}
