/*
 * Sends one request to a listing node and returns the reply checked against the schema that the
 * caller passes. callNode builds the address and sets the time limit, while ask fetches, parses
 * and turns refusals and failing statuses into a GeocacheError. The schema is applied after the
 * try, so that a reply of the wrong shape is not reported as a network failure.
 */
import * as v from "valibot";
import { GeocacheError, type GeocacheErrorKind } from "@/geocaching/model/GeocacheError";
import type { ListingNode } from "@/platform/listingNodes";
import { withinLimits } from "@/platform/network";

const TIMEOUT_MS = 15_000;

const text = v.fallback(v.optional(v.string()), undefined);
const refusalSchema = v.object({
  error: v.object({ developer_message: text, parameter: text }),
});

function refusalKind(status: number, parameter: string | undefined): GeocacheErrorKind {
  if (status === 401 || parameter === "consumer_key") return "auth";
  return parameter === "cache_code" ? "not-found" : "other";
}

async function ask(url: string, name: string, signal: AbortSignal): Promise<unknown> {
  const response = await fetch(url, { signal });
  const { ok, status } = response;
  if (status === 429) throw new GeocacheError("rate", `${name} has been asked too often.`);
  const body = await response.text();
  let reply: unknown;
  try {
    reply = JSON.parse(body);
  } catch (error) {
    throw new GeocacheError("other", `${name} sent no JSON (${status}).`, error);
  }
  // An error object counts as a refusal whatever the status, and it is checked first because it
  // tells more than the status does.
  const refusal = v.safeParse(refusalSchema, reply);
  if (refusal.success) {
    const { developer_message: message = "refused", parameter } = refusal.output.error;
    throw new GeocacheError(refusalKind(status, parameter), `${name} (${status}): ${message}`);
  }
  if (!ok) throw new GeocacheError("other", `${name} answered ${status}.`);
  return reply;
}

/**
 * Calls a listing node. Rejects with a `GeocacheError`, or with the signal's reason when aborted.
 */
export async function callNode<S extends v.GenericSchema>(
  { name, url, consumerKey }: ListingNode,
  method: string,
  params: Record<string, string>,
  schema: S,
  signal: AbortSignal,
): Promise<v.InferOutput<S>> {
  // The key and the format come last, so params can't override them.
  const query = new URLSearchParams({ ...params, consumer_key: consumerKey, format: "json" });
  const address = `${url}/services/${method}?${query}`;
  let reply: unknown;
  try {
    reply = await withinLimits({ timeoutMs: TIMEOUT_MS, signal }, (limit) =>
      ask(address, name, limit),
    );
  } catch (error) {
    // Has to come first: after an abort, the caller gets its own reason and not a network error. A
    // timeout doesn't abort the caller's signal, so it passes on to the lines below.
    signal.throwIfAborted();
    if (error instanceof GeocacheError) throw error;
    throw new GeocacheError("network", `${name} gave no answer.`, error);
  }
  const { success, output } = v.safeParse(schema, reply);
  if (!success) throw new GeocacheError("other", `${name} sent nothing usable.`);
  return output;
}
