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
   * Delivers each chosen shortcut once; one chosen earlier, such as that which opened the app, at
   * once.
   */
  onShortcut(listener: (id: string) => void): () => void;
}
