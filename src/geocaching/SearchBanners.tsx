import { useT } from "@/i18n";
import { StatusBanner } from "@/ui/status/StatusBanner";
import type { CacheSearchState } from "./query/createCacheSearch";

/** What a search lacks. */
export function SearchBanners({ error, missing }: Pick<CacheSearchState, "error" | "missing">) {
  const t = useT();
  if (error) {
    const severity = error === "rate" ? "warning" : "critical";
    return <StatusBanner severity={severity} message={t(`geocache.error.${error}`)} />;
  }
  if (missing.length === 0) return null;
  const sources = missing.map(({ name }) => name).join(", ");
  return <StatusBanner severity="warning" message={t("geocache.partialFailure", { sources })} />;
}
