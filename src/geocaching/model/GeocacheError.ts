/** "auth": the node refused the app's key. "rate": too many requests. */
export type GeocacheErrorKind = "auth" | "network" | "rate" | "not-found" | "other";

/** The message is for logs; users see the text for the kind. */
export class GeocacheError extends Error {
  override name = "GeocacheError";
  readonly kind: GeocacheErrorKind;

  constructor(kind: GeocacheErrorKind, message: string, cause?: unknown) {
    super(message, { cause });
    this.kind = kind;
  }
}

export const errorKindOf = (error: unknown): GeocacheErrorKind =>
  error instanceof GeocacheError ? error.kind : "other";
