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
 * What the React compiler can't compile, it leaves as it is, without a word: such a component hands
 * new functions to all below it at each drawing, and a list of 2,000 rows draws them all.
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
