/** Any failure of an elevation lookup. */
export class ElevationLookupError extends Error {
  override name = "ElevationLookupError";
}

/** The service has no data for the place; a retry won't help. */
export class NoElevationError extends ElevationLookupError {
  override name = "NoElevationError";
}

export function toLookupError(error: unknown): ElevationLookupError {
  if (error instanceof ElevationLookupError) return error;
  const message = error instanceof Error ? error.message : String(error);
  return new ElevationLookupError(message, { cause: error });
}
