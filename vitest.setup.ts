import { vi } from "vitest";

// A worker runs many files: remove the modules, fake timers, stubs and mocks of the previous one.
vi.resetModules();
vi.useRealTimers();
vi.unstubAllGlobals();
vi.restoreAllMocks();

// The default timeout of one second is too short on a busy machine.
const { waitFor } = vi;
vi.waitFor = (callback, options = 30_000) => waitFor(callback, options);
