/*
 * Fetches the maps auth token from the token service and caches it in a module variable. It also
 * provides the expiry rules that the access token shares: tokenFor stamps a token on arrival and
 * isValid decides whether it can still be used.
 */
import * as v from "valibot";
import { SEARCH_TOKEN_URL } from "@/platform/buildSettings";
import { AppleMapsError, searchErrorKind } from "./AppleMapsError";
import { readReply, request } from "./request";

/** A token is renewed this long before it expires. */
const RENEW_BEFORE_MS = 60_000;
/**
 * Used when a reply gives no numeric lifetime.
 */
const DEFAULT_LIFETIME_S = 1800;

export interface Token {
  text: string;
  /**
   * In milliseconds, on the clock of Date.now().
   */
  expiresAt: number;
}

/**
 * A token with the default 1800 s counts as valid for 1740 s, which leaves a minute for requests
 * already under way.
 */
export const isValid = (token: Token | null): token is Token =>
  token !== null && Date.now() < token.expiresAt - RENEW_BEFORE_MS;

export const tokenFor = (text: string, lifetimeS: number): Token => ({
  text,
  expiresAt: Date.now() + lifetimeS * 1000,
});

/** Schema of `expiresInSeconds` in both token replies. */
export const lifetimeSchema = v.fallback(v.number(), DEFAULT_LIFETIME_S);

/** Failure of the token service. */
export class TokenFetchError extends AppleMapsError {
  override name = "TokenFetchError";
}

const replySchema = v.object({ jwt: v.string(), expiresInSeconds: lifetimeSchema });

let cachedAuthToken: Token | null = null;

/** The maps auth token, which the API exchanges for an access token. */
export async function getAuthToken(signal: AbortSignal | null = null): Promise<string> {
  if (isValid(cachedAuthToken)) return cachedAuthToken.text;
  const response = await request(
    `${SEARCH_TOKEN_URL}/token`,
    { signal },
    "Network request failed while fetching maps auth token.",
    TokenFetchError,
  );
  const { ok, status } = response;
  // Thrown before anything is cached, so the next call asks the service again.
  if (!ok) {
    const message = `Maps token endpoint returned ${status}.`;
    throw new TokenFetchError(searchErrorKind(status), message);
  }
  const { jwt, expiresInSeconds } = await readReply(
    response,
    replySchema,
    "Maps token endpoint returned no jwt.",
    TokenFetchError,
  );
  cachedAuthToken = tokenFor(jwt, expiresInSeconds);
  return jwt;
}

/**
 * Makes the next getAuthToken call fetch a new token, whatever the expiry of the old one.
 */
export function clearCachedAuthToken(): void {
  cachedAuthToken = null;
}
