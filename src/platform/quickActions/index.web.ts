import type { QuickActions } from "./types";

/** A browser has no launcher icon to press long. */
export const quickActions: QuickActions = {
  setShortcuts: () => Promise.resolve(),
  launchShortcutId: () => null,
  onShortcut: () => () => {},
};
