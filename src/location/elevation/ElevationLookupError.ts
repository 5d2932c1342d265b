/** Every way in which an elevation lookup fails; callers treat them alike. */
export class ElevationLookupError extends Error {
  override name = "ElevationLookupError";
}

export function toLookupError(error: unknown): ElevationLookupError {
  if (error instanceof ElevationLookupError) return error;
  const message = error instanceof Error ? error.message : String(error);
  return new ElevationLookupError(message, { cause: error });
}
