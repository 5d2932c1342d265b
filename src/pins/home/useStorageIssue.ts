import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { StatusIssue } from "@/ui/status/StatusIssue";

/** Whoever marks a spot has to know when it will not be there tomorrow. */
export function useStorageIssue(): StatusIssue {
  const t = useT();
  return {
    key: "storage",
    active: useAppStore((state) => state.storageFails),
    severity: "critical",
    // It may have folded itself away behind the sheet in which a pin was made.
    level: useAppStore((state) => state.pins.length),
    message: useAppStore((state) => state.storageLost) ? t("home.noneKept") : t("home.notKept"),
    icon: "triangle-exclamation",
    pillIcon: "triangle-exclamation",
  };
}
