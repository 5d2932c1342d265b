import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { StatusBanner } from "@/ui/status/StatusBanner";
import type { CacheSearchState } from "./query/createCacheSearch";

interface Props extends CacheSearchState {
  /** On the map, a banner says that nothing was found. */
  isMap: boolean;
}

/** Errors and missing sources of a search. */
export function SearchBanners({ error, missing, query, caches, pending, isMap }: Props) {
  const t = useT();
  if (error) {
    const severity = error === "rate" ? "warning" : "critical";
    return <StatusBanner severity={severity} message={t(`geocache.error.${error}`)} />;
  }
  if (missing.length > 0) {
    const sources = listed(missing.map(({ name }) => name));
    return <StatusBanner severity="warning" message={t("geocache.partialFailure", { sources })} />;
  }
  const isEmpty = isMap && query && !pending && caches.length === 0;
  return isEmpty && <StatusBanner severity="info" message={t("geocache.noResults")} />;
}
