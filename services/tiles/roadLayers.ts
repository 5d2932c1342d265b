/*
 * Draws the highways of a tile and their labels. The zoom decides which classes are fetched, then
 * whether a road gets its number, and later its name too. Lines and labels use the same course, so
 * that the text follows the road.
 */
import { courseOf, highwaysIn, type Highway, type HighwayClass } from "../streets/highways.ts";
import { roadName } from "../streets/names.ts";
import type { Tags, TileWriter } from "./TileWriter.ts";

const FROM_ZOOM: [HighwayClass, number][] = [
  ["motorway", 4],
  ["trunk", 6],
  ["primary", 7],
  ["secondary", 9],
  ["tertiary", 10],
];

const NUMBERS_FROM_ZOOM = 7;
const NAMES_FROM_ZOOM = 12;

/** A generated road number in the country's format. */
function numberOf({ class: kind, id, from }: Highway): Tags {
  // Derived from the id, so a road keeps its number in every tile: a motorway with id 95 gets 1 +
  // 95 % 90 = 6, shown as "A 6" outside the US.
  const number = 1 + (id % (kind === "motorway" ? 90 : 400));
  const ref = (text: string, network = "road") => ({ ref: text, ref_length: text.length, network });
  if (from.country === "US") {
    if (kind === "motorway") return ref(`${number}`, "us-interstate");
    if (kind === "trunk") return ref(`${number}`, "us-highway");
    if (kind === "primary") {
      return { ...ref(`${number}`, "us-state"), route_1_network: `US:${from.region}` };
    }
  }
  if (kind === "motorway") return ref(`A ${number}`);
  // Without a ref, addRoads writes no label at lower zooms, and a label with just the name later.
  return kind === "trunk" ? ref(`N ${number}`) : {};
}

export function addRoads(tile: TileWriter) {
  const { z } = tile;
  const shown = FROM_ZOOM.filter(([, zoom]) => z >= zoom).map(([kind]) => kind);
  for (const highway of highwaysIn(tile.box, shown)) {
    const course = courseOf(highway, z);
    const { class: kind, from, to } = highway;
    tile.line("transportation", course, { class: kind });
    const number = z >= NUMBERS_FROM_ZOOM ? numberOf(highway) : {};
    // Motorways stop here at every zoom, so they have a number but no name.
    if (z < NAMES_FROM_ZOOM || kind === "motorway") {
      if (number.ref) tile.line("transportation_name", course, { class: kind, ...number });
      continue;
    }
    // Each half has the name of the town to which it leads.
    const middle = course.length >> 1;
    // Both halves contain the middle point, so no gap opens between them: of five points, one half
    // gets 0 to 2 and the other 2 to 4.
    for (const [half, town] of [
      [course.slice(0, middle + 1), to],
      [course.slice(middle), from],
    ] as const) {
      const name = roadName(from.country, town.name);
      tile.line("transportation_name", half, { class: kind, ...number, name, "name:latin": name });
    }
  }
}
