/** Address from town to country level; unknown parts are null or absent. */
export interface PlaceAddress {
  city?: string | null;
  district?: string | null;
  subregion?: string | null;
  region?: string | null;
  country?: string | null;
}
