/**
 * A measured figure with its goal. Ratios to a simpler task of the same run are best, since
 * machines differ; absolute goals need a wide margin.
 */
export interface Figure {
  name: string;
  value: number;
  /** None for a ratio. */
  unit?: string;
  /** Upper limit for the value. */
  goal: number;
  note?: string;
}

export type Bench = () => Promise<Figure[]>;

/** Prints a figure. A missed goal doesn't fail the run. */
export function report({ name, value, unit = "", goal, note }: Figure): void {
  const mark = value <= goal ? " " : "!";
  const measured = `${Number(value.toPrecision(3))} ${unit}`.padStart(10);
  const wanted = `goal ${goal} ${unit}`.trimEnd().padEnd(14);
  console.log(`${mark} ${measured}  ${wanted}  ${name}${note ? ` (${note})` : ""}`);
}

/**
 * The shortest of several runs of each task, run in turns: other load on the machine only adds
 * time.
 */
export function quickestMs<Runs extends (() => void)[]>(
  times: number,
  ...runs: Runs
): { [K in keyof Runs]: number } {
  const quickest = runs.map(() => Infinity);
  for (let i = 0; i < times; i++) {
    for (const [index, run] of runs.entries()) {
      const begin = performance.now();
      run();
      quickest[index] = Math.min(quickest[index]!, performance.now() - begin);
    }
  }
  return quickest as { [K in keyof Runs]: number };
}
