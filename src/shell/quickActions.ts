import { useEffect } from "react";
import { useT } from "@/i18n";
import { quickActions } from "@/platform/quickActions";
import {
  QUICK_ACTION_MARK_ON_MAP,
  QUICK_ACTION_SEARCH,
  type QuickActionId,
} from "@/platform/quickActions/types";

const SHORTCUTS = [
  { id: QUICK_ACTION_SEARCH, titleKey: "shortcuts.search", icon: "shortcut_search" },
  {
    id: QUICK_ACTION_MARK_ON_MAP,
    titleKey: "shortcuts.markLocation",
    icon: "shortcut_mark_on_map",
  },
] as const;

/** Keeps the launcher's shortcuts, with titles in the app's language, for the actions on offer. */
export function useRegisterQuickActions(offered: readonly QuickActionId[]): void {
  const t = useT();
  useEffect(() => {
    quickActions
      .setShortcuts(
        SHORTCUTS.filter(({ id }) => offered.includes(id)).map(({ id, titleKey, icon }) => ({
          id,
          title: t(titleKey),
          icon,
        })),
      )
      .catch((error: unknown) => console.warn("[quick-actions]", error));
  }, [t, offered]);
}
