/** Every way in which an elevation lookup fails; callers treat them alike. */
export class ElevationLookupError extends Error {
  override name = "ElevationLookupError";
}

/** The service has answered, but knows no altitude there: asking again will not help. */
export class NoElevationError extends ElevationLookupError {
  override name = "NoElevationError";
}

export function toLookupError(error: unknown): ElevationLookupError {
  if (error instanceof ElevationLookupError) return error;
  const message = error instanceof Error ? error.message : String(error);
  return new ElevationLookupError(message, { cause: error });
}
