// Runs scenarios on the Android bundle, each on a phone of its own: all, or those with a given
// name.
import { once } from "node:events";
import { globSync } from "node:fs";
import { basename, join } from "node:path";
import { Worker } from "node:worker_threads";
import type { Problem } from "./fakes/problems.ts";
import { connect } from "./internet.ts";
import { createStackMapper } from "./stackTrace.ts";

/**
 * The matches are relative to `folder`, so they are joined to it again; that way the working
 * directory doesn't matter.
 */
const filesIn = (folder: string, pattern: string) =>
  globSync(pattern, { cwd: folder }).map((file) => join(folder, file));

const [bundleFile] = filesIn(
  join(import.meta.dirname, "../dist/android"),
  "_expo/static/js/android/index-*.js",
);
if (!bundleFile) throw new Error("The app isn't built yet: npm run build android");
const placesIn = createStackMapper(bundleFile);

/** Runs a scenario to its end and returns what went wrong, each problem once. */
async function run(scenarioFile: string): Promise<string[]> {
  // The key is the message plus the first place in the stack, so a problem that repeats keeps only
  // its first report, with the step at which it first appeared.
  const problems = new Map<string, string>();
  const phone = new Worker(new URL("./fakes/phone.ts", import.meta.url), {
    workerData: { bundleFile, scenarioFile },
  });
  phone.on("message", ({ problem }: { problem?: Problem }) => {
    if (!problem) return;
    const places = placesIn(problem.stack);
    const key = `${problem.message} ${places[0]}`;
    if (problems.has(key)) return;
    problems.set(key, [problem.message, ...places, problem.step].join("\n      "));
  });
  connect(phone);
  // `once` rejects if the worker emits "error" before it exits, so an uncaught error counts as a
  // problem too. Its key can't clash with the others, which contain at least a space.
  await once(phone, "exit").catch(({ stack }: Error) => problems.set("", String(stack)));
  return [...problems.values()];
}

/**
 * A path works as well as a name: `scenarios/rally.ts` becomes `rally`, which also matches
 * `rally-battery.ts`.
 */
const name = basename(process.argv[2] ?? "", ".ts");
const scenarios = filesIn(join(import.meta.dirname, "scenarios"), `*${name}*.ts`);
if (scenarios.length === 0) throw new Error(`No scenario is called ${name}.`);
/**
 * The scenarios run side by side and report in the order in which they finish. Nothing is awaited
 * between the lines of one report, so reports don't mix.
 */
const results = await Promise.all(
  scenarios.map(async (file) => {
    const problems = await run(file);
    console.log(`${problems.length === 0 ? "✓" : "✗"} ${basename(file, ".ts")}`);
    for (const problem of problems) console.log(`    ${problem}`);
    return problems.length === 0;
  }),
);
process.exit(results.every(Boolean) ? 0 : 1);
