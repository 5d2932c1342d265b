import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { StatusIssue } from "@/ui/status/StatusIssue";

/** Status issue for failed writes to the storage. */
export function useStorageIssue(): StatusIssue {
  const t = useT();
  return {
    key: "storage",
    active: useAppStore((state) => state.storageFails),
    severity: "critical",
    // Each new pin brings a collapsed banner back.
    level: useAppStore((state) => state.pins.length),
    message: useAppStore((state) => state.storageLost) ? t("home.noneKept") : t("home.notKept"),
    icon: "triangle-exclamation",
    pillIcon: "triangle-exclamation",
  };
}
