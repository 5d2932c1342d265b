export const QUICK_ACTION_SEARCH = "search";
export const QUICK_ACTION_MARK_ON_MAP = "mark-on-map";

export type QuickActionId = typeof QUICK_ACTION_SEARCH | typeof QUICK_ACTION_MARK_ON_MAP;

export interface Shortcut {
  id: QuickActionId;
  title: string;
  /** Name of the launcher's icon resource. */
  icon: string;
}

/** Shortcuts on the launcher's icon of the app. */
export interface QuickActions {
  setShortcuts(shortcuts: Shortcut[]): Promise<void>;
  /** Sets the same shortcuts again. */
  restoreShortcuts(): Promise<void>;
  /**
   * Calls the listener once for each shortcut that the user chooses. A shortcut chosen before, such as
   * the one that opened the app, is delivered immediately.
   */
  onShortcut(listener: (id: string) => void): () => void;
}
