/** "auth": the node doesn't let this app in. "rate": it has been asked too often. */
export type GeocacheErrorKind = "auth" | "network" | "rate" | "not-found" | "other";

/** Its message is for developers; people read the text of its kind. */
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
