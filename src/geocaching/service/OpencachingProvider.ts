/*
 * Searches one Opencaching node through its OKAPI web service and turns the replies into the app's
 * geocache records. Both lookups build plain string parameters and pass them to request, which
 * adds the consumer key and the time limit and leaves the response to read, where refusals become
 * a GeocacheError. The raw listings then go through toGeocache, and a search filters and sorts
 * them again on the device. The user's id is the only state meant to change after construction; it
 * decides whether the found state is requested, so it has to be set before the calls that should
 * include it.
 */
import * as v from "valibot";
import { distanceBetween } from "@/geo/geodesy";
import { applyFilters } from "@/geocaching/model/applyFilters";
import type { Geocache } from "@/geocaching/model/geocache";
import { GeocacheError, type GeocacheErrorKind } from "@/geocaching/model/GeocacheError";
import {
  type GeocacheProvider,
  type GeocacheSearchOptions,
  type GeocacheSearchResult,
  RESULTS_PER_PAGE,
} from "@/geocaching/model/GeocacheProvider";
import { DT_MAX, DT_MIN } from "@/geocaching/model/kinds";
import { i18n } from "@/i18n";
import { withinLimits } from "@/platform/network";
import {
  FULL_FIELDS,
  geocacheOf,
  listingSchema,
  sizeWords,
  SUMMARY_FIELDS,
  typeWords,
} from "./okapiListing";
import { getOkapiKey, type OkapiNode } from "./okapiNodes";

const TIMEOUT_MS = 15_000;
/** OKAPI refuses a search whose offset and limit add up to more. */
const MAX_RESULTS = 500;
const MAX_RADIUS_KM = 50;
const LATEST_LOGS = "10";

const text = v.fallback(v.optional(v.string()), undefined);
/**
 * A reply matches only if it has an error object. The members of that object may be missing or of
 * a wrong type without spoiling the match, so an incomplete refusal is still recognized.
 */
const refusalSchema = v.object({
  error: v.object({
    developer_message: text,
    parameter: text,
    reason_stack: v.fallback(v.optional(v.array(v.string())), undefined),
  }),
});
/**
 * A reply without results counts as an empty page. The listings stay unknown here and are checked
 * one by one later, so that a single bad listing doesn't cost the whole page.
 */
const pageSchema = v.object({
  results: v.optional(v.record(v.string(), v.unknown()), {}),
  more: v.fallback(v.boolean(), false),
});

function refusalKind(status: number, parameter: string | undefined): GeocacheErrorKind {
  // If OKAPI blames the key, the status doesn't matter.
  if (status === 401 || parameter === "consumer_key") return "auth";
  return parameter === "cache_code" || parameter === "cache_codes" ? "not-found" : "other";
}

/** As "1-3"; OKAPI takes whole numbers only. Undefined if it excludes nothing. */
function ratingRange(min = DT_MIN, max = DT_MAX): string | undefined {
  // Rounded outwards, so that the node leaves out no cache that the exact range would keep: on a
  // scale of 1 to 5, 1.5 to 3.5 becomes "1-4". The search runs applyFilters on the reply
  // afterwards.
  const from = Math.max(DT_MIN, Math.floor(min));
  const to = Math.min(DT_MAX, Math.ceil(max));
  return from === DT_MIN && to === DT_MAX ? undefined : `${from}-${to}`;
}

/** One national node of Opencaching. */
export class OpencachingProvider implements GeocacheProvider {
  readonly source = "opencaching";
  /** The user in whose name the node is asked. */
  userUuid: string | null = null;
  readonly node: OkapiNode;
  readonly id: string;
  readonly displayName: string;
  readonly capabilities;

  constructor(node: OkapiNode) {
    this.node = node;
    this.id = `oc-${node.id}`;
    this.displayName = node.displayName;
    this.capabilities = {
      maxResultsPerRequest: MAX_RESULTS,
      maxRadiusKm: MAX_RADIUS_KM,
      supportsUserFoundState: true,
      supportsPagination: true,
      allowsOfflineStorage: true,
      // A getter, so that the text is translated on each read and follows a change of language.
      get attribution() {
        return i18n.t("geocache.credit", { node: node.displayName });
      },
    };
  }

  setUserUuid(uuid: string | null): void {
    this.userUuid = uuid;
  }

  isConfigured(): boolean {
    return getOkapiKey(this.node.id) !== "";
  }

  hasUserContext(): boolean {
    return this.userUuid !== null;
  }

  fieldsFor(full: boolean): string {
    const fields = full ? FULL_FIELDS : SUMMARY_FIELDS;
    // The found state belongs to a user, so a request that uses these fields has to send user_uuid
    // as well.
    return this.hasUserContext() ? `${fields}|is_found` : fields;
  }

  private error(kind: GeocacheErrorKind, message: string, options: object = {}): GeocacheError {
    // The provider's id comes last, so that options can't replace it.
    return new GeocacheError(kind, message, { ...options, providerId: this.id });
  }

  /** Calls a method of OKAPI and returns its reply. */
  async request(
    method: string,
    params: Record<string, string>,
    signal?: AbortSignal,
  ): Promise<unknown> {
    const { id, displayName, baseUrl, signupUrl } = this.node;
    const consumerKey = getOkapiKey(id);
    // Fails before anything is sent and names the variable to set, for node "de"
    // EXPO_PUBLIC_OKAPI_KEY_DE.
    if (!consumerKey) {
      const setting = `EXPO_PUBLIC_OKAPI_KEY_${id.toUpperCase()}`;
      const help = `Set ${setting} to the key that ${signupUrl} gives out.`;
      throw this.error("auth", `No OKAPI consumer key for ${displayName}. ${help}`);
    }
    // The key and the format follow the spread, so they win over members of the same name in
    // params.
    const query = new URLSearchParams({ ...params, consumer_key: consumerKey, format: "json" });
    const url = `${baseUrl}/services/${method}?${query}`;
    try {
      // The await is needed: without it, a rejection would bypass the catch below. The body is
      // read inside the limit too, not only the headers.
      return await withinLimits({ timeoutMs: TIMEOUT_MS, signal }, async (limit) =>
        this.read(method, await fetch(url, { signal: limit })),
      );
    } catch (cause) {
      // The order matters. An abort by the caller can surface as any error, so it is checked
      // first. Errors from read keep their kind, and whatever is left, such as a rejected fetch,
      // becomes "network".
      if (signal?.aborted) throw this.error("other", "Request aborted.", { cause });
      if (cause instanceof GeocacheError) throw cause;
      throw this.error("network", `Could not reach ${displayName}.`, { cause });
    }
  }

  private async read(method: string, response: Response): Promise<unknown> {
    const { displayName } = this;
    const { ok, status, headers } = response;
    if (status === 429) {
      // "120" gives 120. A missing header gives 0 and a date gives NaN; both become undefined.
      const retryAfterSeconds = Number(headers.get("Retry-After")) || undefined;
      throw this.error("rate", `${displayName} rate limit reached.`, { status, retryAfterSeconds });
    }
    // Outside the try below, so that a broken download reaches request as a network failure and
    // only text that can't be parsed is reported as non-JSON.
    const body = await response.text();
    let reply: unknown;
    try {
      reply = JSON.parse(body);
    } catch (cause) {
      throw this.error("other", `${displayName} returned non-JSON (${status}).`, { status, cause });
    }
    const refusal = v.safeParse(refusalSchema, reply);
    // Looked at before the status, because the body gives the reason and the parameter at fault.
    if (refusal.success) {
      const { developer_message, parameter, reason_stack } = refusal.output.error;
      const reason = reason_stack?.join("/");
      console.warn(`[geocache] ${this.id} ${method}: ${developer_message ?? reason}`);
      const message = developer_message ?? `OKAPI error: ${reason ?? status}`;
      throw this.error(refusalKind(status, parameter), message, { status });
    }
    if (!ok) throw this.error("other", `${displayName} returned ${status}.`, { status });
    return reply;
  }

  /** Null for a listing without a code or a place. */
  toGeocache(raw: unknown, hasFullDetail: boolean): Geocache | null {
    const { success, output } = v.safeParse(listingSchema, raw);
    return success ? geocacheOf(this.node.id, output, hasFullDetail) : null;
  }

  async searchNearby(
    latitude: number,
    longitude: number,
    radiusKm: number,
    options: GeocacheSearchOptions,
  ): Promise<GeocacheSearchResult> {
    // A missing or non-numeric cursor starts at the first result.
    const offset = Number(options.cursor) || 0;
    // Keeps offset plus limit within MAX_RESULTS: at offset 480, a limit of 50 shrinks to 20. At
    // 500 nothing is left, and the empty page is returned without a request.
    const limit = Math.min(options.limit ?? RESULTS_PER_PAGE, MAX_RESULTS - offset);
    if (limit <= 0) return { caches: [] };
    // JSON.stringify leaves out undefined members, so a filter that isn't set is not sent at all.
    const search = {
      center: `${latitude}|${longitude}`,
      radius: Math.min(radiusKm, MAX_RADIUS_KM),
      limit,
      offset,
      status:
        options.activeOnly === false ? "Available|Temporarily unavailable|Archived" : undefined,
      type: typeWords(options.types),
      size2: sizeWords(options.sizes),
      difficulty: ratingRange(options.difficultyMin, options.difficultyMax),
      terrain: ratingRange(options.terrainMin, options.terrainMax),
      not_found_by: (options.excludeFound && this.userUuid) || undefined,
    };
    const params = {
      search_method: "services/caches/search/nearest",
      search_params: JSON.stringify(search),
      retr_method: "services/caches/geocaches",
      retr_params: JSON.stringify({
        fields: this.fieldsFor(false),
        user_uuid: this.userUuid ?? undefined,
      }),
      wrap: "true",
    };
    // A single call searches and fetches the fields of the caches found. The wrapped reply carries
    // the flag for further pages next to the results.
    const method = "caches/shortcuts/search_and_retrieve";
    const reply = v.safeParse(pageSchema, await this.request(method, params, options.signal));
    if (!reply.success) throw this.error("other", `${this.displayName} sent no results.`);
    const { results, more } = reply.output;
    // The empty array makes flatMap drop listings that toGeocache can't use.
    const caches = Object.values(results).flatMap((raw) => this.toGeocache(raw, false) ?? []);
    const awayM = (cache: Geocache) => distanceBetween({ latitude, longitude }, cache);
    // Not counted from the results: some caches may have disappeared meanwhile.
    const next = offset + limit;
    // The results arrive as the members of an object, so the order by distance is established
    // here. A next offset of 500 gives no cursor even if the node has more, since the following
    // search could ask for nothing.
    return {
      caches: applyFilters(caches, options).sort((a, b) => awayM(a) - awayM(b)),
      nextCursor: more && next < MAX_RESULTS ? `${next}` : undefined,
    };
  }

  async getCacheDetails(code: string, signal?: AbortSignal): Promise<Geocache> {
    // Without a user, user_uuid must be absent: URLSearchParams would send an undefined value as
    // the text "undefined".
    const params = {
      cache_code: code,
      fields: this.fieldsFor(true),
      lpc: LATEST_LOGS,
      ...(this.userUuid !== null && { user_uuid: this.userUuid }),
    };
    const cache = this.toGeocache(await this.request("caches/geocache", params, signal), true);
    // A reply that has no code or no valid position ends here too, not only an unknown cache.
    if (!cache) throw this.error("not-found", `${code} not found on ${this.displayName}.`);
    return cache;
  }
}
