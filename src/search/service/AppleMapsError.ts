/** "auth": the service doesn't let this app in. "rate": it has been asked too often. */
export type SearchErrorKind = "network" | "auth" | "rate" | "other";

export class SearchError extends Error {
  override name = "SearchError";
  readonly kind: SearchErrorKind;

  constructor(kind: SearchErrorKind, message: string, cause?: unknown) {
    super(message, { cause });
    this.kind = kind;
  }
}

export function statusError(what: string, status: number): SearchError {
  const kind = status === 401 ? "auth" : status === 429 ? "rate" : "other";
  return new SearchError(kind, `${what} answered ${status}.`);
}
