import * as native from "expo-quick-actions";
import type { QuickActions } from "./types";

export const quickActions: QuickActions = {
  setShortcuts: (shortcuts) => native.setItems(shortcuts),
  launchShortcutId: () => native.initial?.id ?? null,
  onShortcut(listener) {
    const subscription = native.addListener((action) => listener(action.id));
    return () => subscription.remove();
  },
};
