/*
 * Answers reverse lookups with the town and country at a position, or with an error object when no
 * town is found there.
 */
import { toMap } from "../earth/mercator.ts";
import { surroundings } from "../streets/urbanity.ts";
import { countryName } from "./found.ts";

/** Local stand-in for a Nominatim server, without streets: GET /reverse?lat=…&lon=… */
export function placeNames(request: Request): Response | null {
  const { pathname, searchParams } = new URL(request.url);
  if (pathname !== "/reverse") return null;
  const [lat, lon] = ["lat", "lon"].map((name) => Number(searchParams.get(name) ?? NaN));
  // The test is negated so that NaN, from a missing or unreadable number, also ends in the 400
  // reply.
  if (!(Math.abs(lat!) <= 90 && Math.abs(lon!) <= 180)) {
    return Response.json({ error: "Which place?" }, { status: 400 });
  }
  const { town } = surroundings(toMap(lon!, lat!));
  if (!town) return Response.json({ error: "Unable to geocode" });
  const lang = searchParams.get("accept-language") ?? "en";
  return Response.json({
    address: { town: town.name, country: countryName(town.country, lang) },
  });
}
