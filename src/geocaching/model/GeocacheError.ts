/**
 * "auth": the source refused the app's key, or there is none. "rate": too many requests. "premium":
 * the listing is reserved for paying members.
 */
export type GeocacheErrorKind = "auth" | "network" | "rate" | "not-found" | "premium" | "other";

interface Options extends ErrorOptions {
  /** HTTP status. */
  status?: number;
  providerId?: string;
  retryAfterSeconds?: number;
}

/** The message is for developers; users see the text for the kind. */
export class GeocacheError extends Error {
  override name = "GeocacheError";
  readonly kind: GeocacheErrorKind;
  readonly status: number | undefined;
  readonly providerId: string | undefined;
  readonly retryAfterSeconds: number | undefined;

  constructor(kind: GeocacheErrorKind, message: string, options: Options = {}) {
    super(message, options);
    this.kind = kind;
    this.status = options.status;
    this.providerId = options.providerId;
    this.retryAfterSeconds = options.retryAfterSeconds;
  }
}

export const errorKindOf = (error: unknown): GeocacheErrorKind =>
  error instanceof GeocacheError ? error.kind : "other";
