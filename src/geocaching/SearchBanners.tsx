/*
 * Picks at most one banner for the state of a search, in order of weight: a full error, then
 * failed sources, then an empty result on the map.
 */
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { StatusBanner } from "@/ui/status/StatusBanner";
import type { CacheSearchState } from "./query/createCacheSearch";
import { activeProviders } from "./service/providers";

interface Props extends CacheSearchState {
  /** On the map, a banner says that nothing was found. */
  isMap: boolean;
}

/** Errors of a search, and the sources that failed. */
export function SearchBanners({ error, partialErrors, query, caches, pending, isMap }: Props) {
  const t = useT();
  if (error) {
    // Only "rate" is shown as a mere warning.
    const severity = error === "rate" ? "warning" : "critical";
    return <StatusBanner severity={severity} message={t(`geocache.error.${error}`)} />;
  }
  if (partialErrors.length > 0) {
    // Starting from the providers names each one once, even if it has several errors.
    const failed = activeProviders().filter(({ id }) =>
      partialErrors.some(({ providerId }) => providerId === id),
    );
    const sources = listed(failed.map(({ displayName }) => displayName));
    return <StatusBanner severity="warning" message={t("geocache.partialFailure", { sources })} />;
  }
  // Needs a finished search: without a query, or while one is pending, nothing is shown.
  const isEmpty = isMap && query && !pending && caches.length === 0;
  return isEmpty && <StatusBanner severity="info" message={t("geocache.noResults")} />;
}
