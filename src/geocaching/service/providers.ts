import type { Geocache } from "@/geocaching/model/geocache";
import { GeocacheError } from "@/geocaching/model/GeocacheError";
import type { GeocacheProvider } from "@/geocaching/model/GeocacheProvider";
import { GroundspeakProvider } from "./GroundspeakProvider";
import { configuredOkapiNodes } from "./okapiNodes";
import { OpencachingProvider } from "./OpencachingProvider";

const PROVIDERS: readonly GeocacheProvider[] = [
  ...configuredOkapiNodes().map((node) => new OpencachingProvider(node)),
  new GroundspeakProvider(),
];

/** The providers that a search asks. */
export const activeProviders = (): GeocacheProvider[] =>
  PROVIDERS.filter((provider) => provider.isConfigured());

export const hasConfiguredProvider = (): boolean => activeProviders().length > 0;

/** Credits of the active providers. */
export const attributionLines = (): string[] => [
  ...new Set(activeProviders().map(({ capabilities }) => capabilities.attribution)),
];

/** Whether all active providers allow their data to be stored. */
export const offlineStorageAllowed = (): boolean =>
  hasConfiguredProvider() &&
  activeProviders().every(({ capabilities }) => capabilities.allowsOfflineStorage);

/** The largest radius that every active provider searches; 0 without a provider. */
export const maxSearchRadiusKm = (): number =>
  hasConfiguredProvider()
    ? Math.min(...activeProviders().map(({ capabilities }) => capabilities.maxRadiusKm))
    : 0;

export const noSourceError = () =>
  new GeocacheError(
    "auth",
    "No geocaching data source is configured. Set an OKAPI consumer key, as the README describes.",
  );

/** The full record of a cache that a search has found. */
export async function getCacheDetails(cache: Geocache, signal?: AbortSignal): Promise<Geocache> {
  if (cache.hasFullDetail) return cache;
  if (!hasConfiguredProvider()) throw noSourceError();
  const { uid, source, nodeId } = cache;
  const provider = activeProviders().find(
    ({ id, source: own }) => own === source && (!nodeId || id === `oc-${nodeId}`),
  );
  if (!provider) {
    throw new GeocacheError("other", `No active provider can serve ${uid} (source ${source}).`);
  }
  const full = await provider.getCacheDetails(cache.id, signal);
  return {
    ...full,
    alsoListedOn: cache.alsoListedOn ?? full.alsoListedOn,
    foundByUser: full.foundByUser ?? cache.foundByUser,
  };
}
