export interface Country {
  /** ISO 3166-1 alpha-2 code. */
  code: string;
  /** How well known it is: 1 best, 3 least. */
  fame: 1 | 2 | 3;
  /** Latitude and longitude of its centre, in degrees. */
  c: readonly [latitude: number, longitude: number];
  /** One outline for each separate area: latitude, longitude, latitude, longitude, … */
  r: readonly (readonly number[])[];
}
