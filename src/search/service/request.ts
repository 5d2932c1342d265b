import * as v from "valibot";
import { SearchError, statusError } from "./SearchError";

/** Any status is an answer; without one there is no network. */
export async function ask(
  url: string,
  signal: AbortSignal,
  headers: Record<string, string> = {},
): Promise<Response> {
  try {
    return await fetch(url, { signal, headers });
  } catch (error) {
    throw new SearchError("network", "The place search gave no answer.", error);
  }
}

export async function readAnswer<S extends v.GenericSchema>(
  what: string,
  response: Response,
  schema: S,
): Promise<v.InferOutput<S>> {
  if (!response.ok) throw statusError(what, response.status);
  let text: string;
  try {
    text = await response.text();
  } catch (error) {
    throw new SearchError("network", `${what} broke off.`, error);
  }
  try {
    return v.parse(schema, JSON.parse(text));
  } catch {
    // What was sent may be a key, and stays out of the message and its cause.
    throw new SearchError("other", `${what} sent nothing usable.`);
  }
}
