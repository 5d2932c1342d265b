import * as v from "valibot";
import { AppleMapsError } from "./AppleMapsError";

interface Options {
  signal: AbortSignal | null;
  headers?: Record<string, string>;
}

/** Resolves with any status; without a reply rejects with the message `failure`. */
export async function request(
  url: string,
  options: Options,
  failure: string,
  ErrorType = AppleMapsError,
): Promise<Response> {
  try {
    return await fetch(url, options);
  } catch (cause) {
    throw new ErrorType("network", failure, { cause });
  }
}

/** Reads a JSON reply; rejects with the message `failure` if it doesn't fit the schema. */
export async function readReply<S extends v.GenericSchema>(
  response: Response,
  schema: S,
  failure: string,
  ErrorType = AppleMapsError,
): Promise<v.InferOutput<S>> {
  const text = await response.text().catch((cause: unknown) => {
    throw new ErrorType("network", "The connection was lost during the reply.", { cause });
  });
  try {
    return v.parse(schema, JSON.parse(text));
  } catch {
    // Without a cause: it would quote the reply, which may contain a token.
    throw new ErrorType("other", failure);
  }
}
