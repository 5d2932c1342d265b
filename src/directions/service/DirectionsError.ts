/** "network": no reply within the timeout. "rate": too many requests. */
export type DirectionsErrorKind = "network" | "server" | "noRoute" | "rate";

export class DirectionsError extends Error {
  override name = "DirectionsError";
  readonly kind: DirectionsErrorKind;
  /** HTTP status of the reply. */
  readonly status: number | undefined;

  constructor(
    kind: DirectionsErrorKind,
    message: string,
    { status, cause }: { status?: number; cause?: unknown } = {},
  ) {
    super(message, { cause });
    this.kind = kind;
    this.status = status;
  }
}

/**
 * Other statuses become "server", for example 500. A 503 shares its kind with a timeout, so
 * callers can't tell them apart by `kind`, only by `status`.
 */
const STATUS_KINDS: Record<number, DirectionsErrorKind> = {
  404: "noRoute",
  429: "rate",
  503: "network",
};

export function errorKindForStatus(status: number): DirectionsErrorKind {
  return STATUS_KINDS[status] ?? "server";
}

/**
 * Errors of another class count as "network", so a programming error that ends up here is reported
 * as a connection problem.
 */
export function directionsErrorKind(error: unknown): DirectionsErrorKind {
  return error instanceof DirectionsError ? error.kind : "network";
}
