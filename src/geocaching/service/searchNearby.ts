import { distanceBetween } from "@/geo/geodesy";
import { GeocacheError } from "@/geocaching/model/GeocacheError";
import {
  type GeocacheSearchOptions,
  type GeocacheSearchResult,
  RESULTS_PER_PAGE,
} from "@/geocaching/model/GeocacheProvider";
import { dedupeCaches } from "./dedupeCaches";
import { activeProviders, noSourceError } from "./providers";

/** Next cursor of each provider that has more results, by the provider's id. */
type Cursors = Record<string, string>;

/** Null without a valid cursor. */
function readCursors(cursor: string | undefined): Cursors | null {
  if (!cursor) return null;
  try {
    const cursors: unknown = JSON.parse(cursor);
    if (cursors && typeof cursors === "object" && !Array.isArray(cursors)) {
      return cursors as Cursors;
    }
  } catch {
    // Reported below.
  }
  console.warn("[geocache] Ignoring unparseable search cursor.");
  return null;
}

const asGeocacheError = (error: unknown, providerId: string): GeocacheError =>
  error instanceof GeocacheError
    ? error
    : new GeocacheError("other", String(error), { providerId, cause: error });

/**
 * Searches all active providers at once. With a cursor, only those that have more results or failed
 * the last time. `onProgress` gets the results so far each time a provider has found something.
 */
export async function searchNearby(
  latitude: number,
  longitude: number,
  radiusKm: number,
  options: GeocacheSearchOptions,
  onProgress?: (result: GeocacheSearchResult) => void,
): Promise<GeocacheSearchResult> {
  const active = activeProviders();
  if (active.length === 0) throw noSourceError();
  const cursors = readCursors(options.cursor);
  const asked = cursors ? active.filter(({ id }) => id in cursors) : active;
  const answers = new Map<string, GeocacheSearchResult>();
  const failures = new Map<string, GeocacheError>();

  function resultSoFar(): GeocacheSearchResult {
    const next: Cursors = {};
    for (const { id } of asked) {
      const answer = answers.get(id);
      // Providers without an answer are asked for the same page again.
      const cursor = answer ? answer.nextCursor : (cursors?.[id] ?? "");
      if (cursor !== undefined) next[id] = cursor;
    }
    const found = asked.flatMap(({ id }) => answers.get(id)?.caches ?? []);
    const partialErrors = asked.flatMap(({ id }) => failures.get(id) ?? []);
    return {
      caches: dedupeCaches(found).sort(
        (a, b) =>
          distanceBetween({ latitude, longitude }, a) - distanceBetween({ latitude, longitude }, b),
      ),
      nextCursor: Object.keys(next).length > 0 ? JSON.stringify(next) : undefined,
      partialErrors: partialErrors.length > 0 ? partialErrors : undefined,
    };
  }

  await Promise.all(
    asked.map(async (provider) => {
      const { id, capabilities } = provider;
      try {
        const answer = await provider.searchNearby(latitude, longitude, radiusKm, {
          ...options,
          cursor: cursors?.[id],
          limit: Math.min(options.limit ?? RESULTS_PER_PAGE, capabilities.maxResultsPerRequest),
        });
        answers.set(id, answer);
        if (answer.caches.length > 0) onProgress?.(resultSoFar());
      } catch (error) {
        failures.set(id, asGeocacheError(error, id));
      }
    }),
  );
  const result = resultSoFar();
  const [firstError] = result.partialErrors ?? [];
  if (firstError && failures.size === active.length) throw firstError;
  return result;
}
