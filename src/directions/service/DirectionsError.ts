/** "network": no answer, or none in time. "rate": asked too often. */
export type DirectionsErrorKind = "network" | "server" | "noRoute" | "rate";

export class DirectionsError extends Error {
  override name = "DirectionsError";
  readonly kind: DirectionsErrorKind;
  /** The HTTP status that says so, where one does. */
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
