/** Where a place lies, from the town to the country; what isn't known is empty or absent. */
export interface PlaceAddress {
  city?: string | null;
  district?: string | null;
  subregion?: string | null;
  region?: string | null;
  country?: string | null;
}
