import { requireOptionalNativeModule } from "expo";
import { setItems } from "expo-quick-actions";
import type { QuickActions, Shortcut } from "./types";

interface ShortcutModule {
  /** Id of the shortcut chosen last, for the first call only. */
  takeShortcut: () => string | null;
  addListener: (event: "onShortcut", listener: () => void) => { remove: () => void };
}

/**
 * From modules/phone. expo-quick-actions sets the shortcuts, but reports only the one that started the
 * process, and none that opens a new activity while the process is running.
 */
const phone = requireOptionalNativeModule<ShortcutModule>("PellmoraShortcut");

let current: Shortcut[] = [];

export const quickActions: QuickActions = {
  setShortcuts(shortcuts) {
    current = shortcuts;
    return setItems(shortcuts);
  },
  async restoreShortcuts() {
    if (current.length > 0) await setItems(current);
  },
  onShortcut(listener) {
    function deliver() {
      const id = phone?.takeShortcut();
      if (id) listener(id);
    }
    deliver();
    const subscription = phone?.addListener("onShortcut", deliver);
    return () => subscription?.remove();
  },
};
