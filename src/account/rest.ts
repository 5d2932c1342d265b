import * as v from "valibot";
import { CLOUD_TOKEN_URL, cloudProjectConfig } from "@/platform/buildSettings";
import { withinLimits } from "@/platform/network";

const TIMEOUT_MS = 15_000;
const mintSchema = v.object({ id_token: v.string() });

/** The time of the database's own clock, which it writes in the place of this. */
export const SERVER_TIME = { ".sv": "timestamp" } as const;

interface Reply {
  ok: boolean;
  status: number;
  text: string;
}

/** One request to its end; rejects when no reply comes in time. What fails now isn't sent later. */
export function request(
  address: string,
  method: string,
  body: string | null = null,
  type = "application/json",
): Promise<Reply> {
  return withinLimits({ timeoutMs: TIMEOUT_MS }, async (signal) => {
    const headers = body === null ? undefined : { "Content-Type": type };
    const response = await fetch(address, { method, body, signal, headers });
    return { ok: response.ok, status: response.status, text: await response.text() };
  });
}

/** Asks the sign-in for a fresh ID token. */
export const requestMint = (refreshToken: string) =>
  request(
    `${CLOUD_TOKEN_URL}?key=${cloudProjectConfig.apiKey}`,
    "POST",
    `grant_type=refresh_token&refresh_token=${encodeURIComponent(refreshToken)}`,
    "application/x-www-form-urlencoded",
  );

/** A node of the database as plain requests reach it. */
export const nodeAddress = (path: string, idToken: string) =>
  `${cloudProjectConfig.databaseURL}/${path}.json?auth=${idToken}`;

/** The cloud has answered, and not as was asked. */
export class RefusedError extends Error {
  override readonly name = "RefusedError";
  /** Asking again brings the same answer. */
  readonly isFinal: boolean;
  constructor(what: string, status: number) {
    super(`${what}: ${status}`);
    this.isFinal = status >= 400 && status < 500 && status !== 408 && status !== 429;
  }
}

/** A fresh ID token for someone who may have signed out since. */
export async function mintIdToken(refreshToken: string): Promise<string> {
  const reply = await requestMint(refreshToken);
  if (!reply.ok) throw new RefusedError("No ID token", reply.status);
  return v.parse(mintSchema, JSON.parse(reply.text)).id_token;
}

async function write(path: string, idToken: string, method: string, body?: string): Promise<void> {
  const reply = await request(nodeAddress(path, idToken), method, body);
  if (!reply.ok) throw new RefusedError(`${path.split("/")[0]} not written`, reply.status);
}

export const removeNode = (path: string, idToken: string) => write(path, idToken, "DELETE");

export const putNode = (path: string, value: unknown, idToken: string) =>
  write(path, idToken, "PUT", JSON.stringify(value));
