import { glob, readFile } from "node:fs/promises";
import { transformAsync } from "@babel/core";
import compiler from "babel-plugin-react-compiler";
import { expect, test } from "vitest";

interface CompilerEvent {
  kind: string;
  fnLoc?: { start: { line: number } } | null;
  detail?: { reason?: string };
}

/**
 * The React compiler skips code that it can't compile without an error. Such a component passes new
 * functions to its children, so that for instance a list renders all 2,000 rows again.
 */
test("every component is compiled", async () => {
  const skipped: string[] = [];
  for await (const file of glob("src/**/{*.tsx,use*.ts}", { exclude: ["**/*.test.*"] })) {
    const code = await readFile(file, "utf8");
    const logEvent = (_: unknown, { kind, fnLoc, detail }: CompilerEvent) => {
      if (kind === "CompileError") skipped.push(`${file}:${fnLoc?.start.line} ${detail?.reason}`);
    };
    await transformAsync(code, {
      filename: file,
      babelrc: false,
      configFile: false,
      code: false,
      parserOpts: { plugins: ["typescript", "jsx"] },
      plugins: [[compiler, { panicThreshold: "none", logger: { logEvent } }]],
    });
  }
  expect(skipped).toEqual([]);
});
