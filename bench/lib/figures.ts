/**
 * One figure beside its goal. Machines differ: best is a ratio to plainer work of the same run, else
 * something so far from its goal that no machine comes near.
 */
export interface Figure {
  name: string;
  value: number;
  /** None for a ratio. */
  unit?: string;
  /** The value should not pass this. */
  goal: number;
  note?: string;
}

export type Bench = () => Promise<Figure[]>;

/** Prints a line, on which nothing depends: whether a figure is good enough is for people to say. */
export function report({ name, value, unit = "", goal, note }: Figure): void {
  const mark = value <= goal ? " " : "!";
  const measured = `${Number(value.toPrecision(3))} ${unit}`.padStart(10);
  const wanted = `goal ${goal} ${unit}`.trimEnd().padEnd(14);
  console.log(`${mark} ${measured}  ${wanted}  ${name}${note ? ` (${note})` : ""}`);
}

/** The quickest run of each, in turns: whatever else the machine does only ever adds time. */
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
