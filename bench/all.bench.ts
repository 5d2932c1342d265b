/// <reference types="vite/client" />
import { expect, test } from "vitest";
import type { Bench } from "./lib/figures.ts";

const files = import.meta.glob<{ default: Bench }>([
  "./*.ts",
  "!./all.bench.ts",
  "!./vitest.config.ts",
]);

for (const [file, load] of Object.entries(files)) {
  test(file.replace(/^\.\/|\.ts$/g, ""), async () => {
    const figures = await (await load()).default();
    for (const { name, ratio, limit, note } of figures) {
      console.log(
        `${ratio.toFixed(3).padStart(9)} (limit ${limit})  ${name}${note ? `: ${note}` : ""}`,
      );
    }
    for (const { name, ratio, limit } of figures) expect(ratio, name).toBeLessThanOrEqual(limit);
  });
}
