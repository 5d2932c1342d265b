/*
 * Hands a fixed list of shortcuts to the platform from an effect, so it runs after the render; a
 * rejected call only logs a warning.
 */
import { useEffect } from "react";
import { useT } from "@/i18n";
import { quickActions } from "@/platform/quickActions";
import { QUICK_ACTION_MARK_ON_MAP, QUICK_ACTION_SEARCH } from "@/platform/quickActions/types";

const SHORTCUTS = [
  { id: QUICK_ACTION_SEARCH, titleKey: "shortcuts.search", icon: "shortcut_search" },
  {
    id: QUICK_ACTION_MARK_ON_MAP,
    titleKey: "shortcuts.markLocation",
    icon: "shortcut_mark_on_map",
  },
] as const;

/** Registers the launcher shortcuts, with titles in the app's language. */
export function useRegisterQuickActions(): void {
  const t = useT();
  // `t` is the dependency, so that a new translation function sends the titles again.
  useEffect(() => {
    quickActions
      .setShortcuts(SHORTCUTS.map(({ id, titleKey, icon }) => ({ id, title: t(titleKey), icon })))
      .catch((error: unknown) => console.warn("[quick-actions]", error));
  }, [t]);
}
