import type { QuickActions } from "./types";

/** Browsers have no launcher shortcuts. */
export const quickActions: QuickActions = {
  setShortcuts: () => Promise.resolve(),
  restoreShortcuts: () => Promise.resolve(),
  onShortcut: () => () => {},
};
