import { vi } from "vitest";

// The workers go from file to file. Each file begins as if it were the first: with modules of its
// own, the real clock, and nothing left of what another one has put in place of the device.
vi.resetModules();
vi.useRealTimers();
vi.unstubAllGlobals();
vi.restoreAllMocks();

// A busy machine is slow, not wrong: the default timeout is one second.
const { waitFor } = vi;
vi.waitFor = (callback, options = 30_000) => waitFor(callback, options);
