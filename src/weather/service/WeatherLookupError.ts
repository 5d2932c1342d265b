/** "network": no answer, or none in time. "noCoverage": the service knows nothing of the place. */
type WeatherErrorKind = "network" | "noCoverage" | "other";

export class WeatherLookupError extends Error {
  override name = "WeatherLookupError";
  readonly kind: WeatherErrorKind;

  constructor(kind: WeatherErrorKind, message: string, cause?: unknown) {
    super(message, { cause });
    this.kind = kind;
  }
}
