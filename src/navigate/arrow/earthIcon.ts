/** The globe glyph that shows a place's part of the world; the Americas without a place. */
export function getRegionEarthIcon(latitude?: number, longitude?: number) {
  if (latitude === undefined || longitude === undefined || longitude < -25) return "earth-americas";
  if (longitude >= 100 && latitude < -10) return "earth-oceania";
  if (longitude < 45 && latitude > 35) return "earth-europe";
  return longitude < 55 && latitude <= 35 ? "earth-africa" : "earth-asia";
}
