import * as v from "valibot";
import { SEARCH_API_URL, SEARCH_TOKEN_URL } from "@/platform/buildSettings";
import { ask, readAnswer } from "./request";
import { SearchError } from "./SearchError";

/** A token this near to its end might not arrive in time. */
const SPARE_MS = 60_000;
const USUAL_LIFETIME_S = 1800;

interface Token {
  text: string;
  expiresAt: number;
}

const lifetime = v.fallback(v.number(), USUAL_LIFETIME_S);
const keySchema = v.object({ jwt: v.string(), expiresInSeconds: lifetime });
const accessSchema = v.object({ accessToken: v.string(), expiresInSeconds: lifetime });

/** Tells the search who asks, and is exchanged there for the access token. */
let key: Token | null = null;
let access: Token | null = null;

const isFresh = (token: Token | null): token is Token =>
  token !== null && Date.now() < token.expiresAt - SPARE_MS;

const tokenFor = (text: string, seconds: number): Token => ({
  text,
  expiresAt: Date.now() + seconds * 1000,
});

async function getKey(signal: AbortSignal): Promise<string> {
  if (isFresh(key)) return key.text;
  const response = await ask(`${SEARCH_TOKEN_URL}/token`, signal);
  const { jwt, expiresInSeconds } = await readAnswer("The token service", response, keySchema);
  key = tokenFor(jwt, expiresInSeconds);
  return jwt;
}

/** What each request to the search carries; asked for again only when it runs out or was refused. */
export async function getAccessToken(signal: AbortSignal): Promise<string> {
  if (!SEARCH_API_URL || !SEARCH_TOKEN_URL) {
    throw new SearchError("auth", "This build has no place search.");
  }
  if (isFresh(access)) return access.text;
  const authorization = `Bearer ${await getKey(signal)}`;
  const response = await ask(`${SEARCH_API_URL}/v1/token`, signal, { authorization });
  if (response.status === 401) {
    dropAccessToken();
    key = null;
    console.warn(
      "[search] /v1/token returned 401: check the signing key and its identifiers on the token service.",
    );
  }
  const reply = await readAnswer("The token exchange", response, accessSchema);
  access = tokenFor(reply.accessToken, reply.expiresInSeconds);
  return access.text;
}

export function dropAccessToken(): void {
  access = null;
}
