/** "network": no reply. "auth": the service refuses this build. "rate": too many requests. */
export type AppleMapsErrorKind = "network" | "auth" | "rate" | "other";

interface Details {
  /** HTTP status of the reply. */
  status?: number;
  cause?: unknown;
}

/** Failure of the place search. */
export class AppleMapsError extends Error {
  override name = "AppleMapsError";
  readonly kind: AppleMapsErrorKind;
  readonly status: number | undefined;

  constructor(kind: AppleMapsErrorKind, message: string, { status, cause }: Details = {}) {
    super(message, { cause });
    this.kind = kind;
    this.status = status;
  }
}

export function searchErrorKind(status: number): AppleMapsErrorKind {
  if (status === 401) return "auth";
  return status === 429 ? "rate" : "other";
}
