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

export function directionsErrorKind(error: unknown): DirectionsErrorKind {
  return error instanceof DirectionsError ? error.kind : "network";
}
