import * as v from "valibot";
import { CLOUD_TOKEN_URL, cloudProjectConfig } from "@/platform/buildSettings";
import { readText, withinLimits } from "@/platform/network";

/* HTTP requests that don't need the large sign-in client. */

const TIMEOUT_MS = 15_000;

export interface RequestOptions {
  timeoutMs?: number;
  /** For a large reply: restarts the timeout whenever a part of it arrives. */
  isLarge?: boolean;
  /** Aborts the request. */
  signal?: AbortSignal | undefined;
}

interface Reply {
  ok: boolean;
  /** 0 without a reply. */
  status: number;
  text: string;
}

/** Sends an HTTP request and reads the whole reply. Never rejects. */
export const request = (
  address: string,
  init: Omit<RequestInit, "signal">,
  { timeoutMs = TIMEOUT_MS, isLarge = false, signal }: RequestOptions = {},
): Promise<Reply> =>
  withinLimits({ timeoutMs, signal }, async (limit, restart) => {
    const response = await fetch(address, { ...init, signal: limit });
    const text = await (isLarge ? readText(response, restart) : response.text());
    return { ok: response.ok, status: response.status, text };
  }).catch(() => ({ ok: false, status: 0, text: "" }));

const mintSchema = v.pipe(
  v.string(),
  v.parseJson(),
  v.object({
    id_token: v.pipe(v.string(), v.nonEmpty()),
    refresh_token: v.fallback(v.nullable(v.string()), null),
    expires_in: v.fallback(v.pipe(v.unknown(), v.transform(Number)), 0),
    user_id: v.fallback(v.nullable(v.string()), null),
  }),
);

/** Requests a new ID token from the identity provider. `minted` is null if it refuses. */
export async function requestMint(refreshToken: string) {
  const { status, text } = await request(`${CLOUD_TOKEN_URL}?key=${cloudProjectConfig.apiKey}`, {
    method: "POST",
    headers: { "Content-Type": "application/x-www-form-urlencoded" },
    body: `grant_type=refresh_token&refresh_token=${encodeURIComponent(refreshToken)}`,
  });
  const { success, output } = v.safeParse(mintSchema, text);
  return { status, minted: success ? output : null };
}

/** Sends one request to the database. */
export const requestNode = (
  path: string,
  token: string,
  init: { method: string; body?: string | undefined },
  options?: RequestOptions,
) => {
  // Otherwise the reply to a write repeats the written data.
  const print = init.method === "GET" ? "" : "&print=silent";
  const address = `${cloudProjectConfig.databaseURL}/${path}.json?auth=${token}${print}`;
  const headers = init.body === undefined ? undefined : { "Content-Type": "application/json" };
  return request(address, { ...init, headers }, options);
};
