export const COUNTRY_ID_PREFIX = "cc-";

/** The game's target for a country; `code` is its ISO 3166-1 alpha-2 code. */
export function countryTargetId(code: string): string {
  return COUNTRY_ID_PREFIX + code;
}

export function isCountryId(id: string | null | undefined): boolean {
  return id?.startsWith(COUNTRY_ID_PREFIX) ?? false;
}
