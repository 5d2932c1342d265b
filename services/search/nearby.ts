import { mapWidthM, type Point } from "../earth/mercator.ts";
import {
  nearestStreet,
  numberAt,
  placeOn,
  streetsAround,
  type StreetInTown,
} from "../streets/addresses.ts";
import { planOf, type DistrictPlan } from "../streets/district.ts";
import { districtsIn } from "../streets/lattice.ts";
import { shopsOf, type Shop } from "../streets/shops.ts";
import { surroundings } from "../streets/urbanity.ts";
import { awayKm, type Found, townLine } from "./found.ts";
import { fold, match } from "./match.ts";

const REACH_M = 3500;
/** Score of nearby results; that of a town with a few thousand people. */
const NEARBY_SCORE = 4;
/** Places farther than this from every street have no address. */
const AT_STREET_M = 150;

const shops = new WeakMap<DistrictPlan, Shop[]>();

function shopsAround([x, y]: Point) {
  const reach = REACH_M / mapWidthM(y);
  const box = { minX: x - reach, minY: y - reach, maxX: x + reach, maxY: y + reach };
  return districtsIn(box).flatMap((district) => {
    const plan = planOf(district);
    if (plan.density <= 0) return [];
    if (!shops.has(plan)) shops.set(plan, shopsOf(plan));
    return shops.get(plan)!.map((shop) => ({ ...shop, town: plan.town }));
  });
}

/** Id by position, with a resolution of about a metre. */
const idOf = (place: Point) => place.map((share) => Math.round(share * 2 ** 25)).join("-");

/** The nearest section of each street, of those with the same name in a town. */
function nearestPieces(streets: StreetInTown[], near: Point): StreetInTown[] {
  const pieces = new Map<string, { street: StreetInTown; km: number }>();
  for (const street of streets) {
    const key = `${street.name}/${street.town?.name}`;
    const km = awayKm(near, placeOn(street, null));
    if (km < (pieces.get(key)?.km ?? Infinity)) pieces.set(key, { street, km });
  }
  return [...pieces.values()].map(({ street }) => street);
}

/** Streets, houses and shops near a position. The last word can be a house number. */
export function findNearby(words: readonly string[], near: Point, lang: string): Found[] {
  const last = words.length > 1 ? Number(words.at(-1)) : NaN;
  const number = Number.isInteger(last) && last > 0 ? last : null;
  const name = number === null ? words : words.slice(0, -1);
  const score = (fit: number, place: Point) => NEARBY_SCORE + 1.5 * fit - awayKm(near, place) / 5;
  const streets = streetsAround(near, REACH_M).filter(
    (street) => match(name, fold(street.name), fold(street.town?.name ?? "")) > 0,
  );
  const found = nearestPieces(streets, near).map((street): Found => {
    const fit = match(name, fold(street.name), fold(street.town?.name ?? ""));
    const place = placeOn(street, number);
    const line = number === null ? street.name : `${street.name} ${number}`;
    const address = townLine(street.town, lang);
    return { id: `street-${idOf(place)}`, name: line, address, place, score: score(fit, place) };
  });
  for (const { name: shop, kind, place, town } of shopsAround(near)) {
    const fit = match(words, fold(shop), fold(`${kind} ${town?.name ?? ""}`));
    if (fit === 0) continue;
    const address = [...streetLine(place), ...townLine(town, lang)];
    found.push({
      id: `shop-${idOf(place)}`,
      name: shop,
      kind,
      address,
      place,
      score: score(fit, place),
    });
  }
  return found;
}

function streetLine(place: Point): string[] {
  const nearest = nearestStreet(place, streetsAround(place, AT_STREET_M));
  if (!nearest || nearest.awayM > AT_STREET_M) return [];
  return [`${nearest.street.name} ${numberAt(nearest.street, place)}`];
}

/** The address of a place: that of a house, or else its town. */
export function addressOf(place: Point, lang: string): string[] {
  return [...streetLine(place), ...townLine(surroundings(place).town, lang)];
}
