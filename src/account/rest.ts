import * as v from "valibot";
import { CLOUD_TOKEN_URL, cloudProjectConfig } from "@/platform/buildSettings";
import { withinLimits } from "@/platform/network";

const TIMEOUT_MS = 15_000;
const mintSchema = v.object({ id_token: v.string() });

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
export function mintIdToken(refreshToken: string): Promise<string> {
  return withinLimits({ timeoutMs: TIMEOUT_MS }, async (signal) => {
    const response = await fetch(`${CLOUD_TOKEN_URL}?key=${cloudProjectConfig.apiKey}`, {
      method: "POST",
      headers: { "Content-Type": "application/x-www-form-urlencoded" },
      body: `grant_type=refresh_token&refresh_token=${encodeURIComponent(refreshToken)}`,
      signal,
    });
    if (!response.ok) throw new RefusedError("No ID token", response.status);
    return v.parse(mintSchema, await response.json()).id_token;
  });
}

/** Removes a node of the database. What fails now is not done at some later time. */
export function removeNode(path: string, idToken: string): Promise<void> {
  return withinLimits({ timeoutMs: TIMEOUT_MS }, async (signal) => {
    const address = `${cloudProjectConfig.databaseURL}/${path}.json?auth=${idToken}`;
    const response = await fetch(address, { method: "DELETE", signal });
    if (!response.ok) throw new RefusedError(`${path} not removed`, response.status);
  });
}
