/*
 * Reuses the base Vitest config but replaces its whole test section, so that only the benchmark
 * entry runs, with two minutes per test.
 */
import base from "../vitest.config.ts";

export default {
  ...base,
  test: { include: ["bench/all.bench.ts"], testTimeout: 120_000 },
};
