/**
 * One figure. Machines differ, so it is a ratio to plainer work of the same run, or else a time so far
 * below its limit that no machine comes near.
 */
export interface Figure {
  name: string;
  ratio: number;
  /** The run fails when the ratio passes this. */
  limit: number;
  note?: string;
}

export type Bench = () => Promise<Figure[]>;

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
