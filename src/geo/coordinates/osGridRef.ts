import type { LatLng } from "@/geo/types";
import { fromOsgbEastingNorthing, type GridPosition, toOsgbEastingNorthing } from "./osgb";

const SQUARE_M = 100_000;
const EXTENT_E_M = 700_000;
const EXTENT_N_M = 1_300_000;

type Polygon = readonly (readonly [latitude: number, longitude: number])[];

/** Ireland lies within the extent of the grid but has its own one. */
const IRELAND: Polygon = [
  [55.45, -10.8],
  [55.45, -6.6],
  [55.33, -6],
  [54.75, -5.3],
  [53.5, -5.3],
  [52, -6],
  [51, -7],
  [51, -10.8],
];

export function isInOsGridArea(latitude: number, longitude: number): boolean {
  return toCoveredGridPosition(latitude, longitude) !== null;
}

/** Formats such as "NN 16671 71281"; null outside Great Britain. */
export function formatOsGridRef(latitude: number, longitude: number): string | null {
  const position = toCoveredGridPosition(latitude, longitude);
  if (!position) return null;
  const { easting, northing } = position;
  return `${squareLetters(position)} ${metresInSquare(easting)} ${metresInSquare(northing)}`;
}

/**
 * Two letters and four to ten digits. References with twelve digits are rejected: reading only the
 * first six would give another place. So are MGRS positions, whose zone stands before the letters.
 */
const GRID_REF =
  /(?<![A-Za-z]|\d[C-X]\s)([A-Z]{2})(?!\s?\d{6}\s\d{6}(?!\d))\s?(\d{2,5})(\s?)(\d{2,5})(?!\d)/;

/** Finds the first grid reference in a text and returns the centre of its square. */
export function parseOsGridRef(text: string): LatLng | null {
  const match = GRID_REF.exec(text);
  if (!match) return null;
  const [, letters = "", first = "", space = "", second = ""] = match;
  const digits = first + second;
  const places = digits.length / 2;
  if (!Number.isInteger(places) || (space && first.length !== second.length)) return null;
  const corner = squareOrigin(letters);
  if (!corner) return null;
  const unitM = 10 ** (5 - places);
  const { latitude, longitude } = fromOsgbEastingNorthing(
    corner.easting + (Number(digits.slice(0, places)) + 0.5) * unitM,
    corner.northing + (Number(digits.slice(places)) + 0.5) * unitM,
  );
  return isInOsGridArea(latitude, longitude) ? { latitude, longitude } : null;
}

function toCoveredGridPosition(latitude: number, longitude: number): GridPosition | null {
  const isContinentalCoast = latitude < 51.2 && longitude > 1.42;
  if (isContinentalCoast || insidePolygon(latitude, longitude, IRELAND)) return null;
  const position = toOsgbEastingNorthing(latitude, longitude);
  return inGridExtent(position) ? position : null;
}

function inGridExtent({ easting, northing }: GridPosition): boolean {
  return easting >= 0 && easting < EXTENT_E_M && northing >= 0 && northing < EXTENT_N_M;
}

function insidePolygon(latitude: number, longitude: number, polygon: Polygon): boolean {
  let inside = false;
  polygon.forEach(([lat1, lng1], i) => {
    const [lat2, lng2] = polygon.at(i - 1)!;
    if (lat1 > latitude === lat2 > latitude) return;
    const crossingLng = lng1 + ((latitude - lat1) / (lat2 - lat1)) * (lng2 - lng1);
    if (longitude < crossingLng) inside = !inside;
  });
  return inside;
}

/** Squares are lettered A to Z without I, in rows of five from the north-west. */
function squareLetters({ easting, northing }: GridPosition): string {
  const east = Math.floor(easting / SQUARE_M);
  const south = 19 - Math.floor(northing / SQUARE_M);
  const first = south - (south % 5) + Math.floor((east + 10) / 5);
  const second = ((south * 5) % 25) + (east % 5);
  return [first, second]
    .map((index) => String.fromCharCode(65 + index + (index > 7 ? 1 : 0)))
    .join("");
}

function squareOrigin(letters: string): GridPosition | null {
  if (letters.includes("I")) return null;
  const [first = 0, second = 0] = Array.from(letters, (letter) => {
    const index = letter.charCodeAt(0) - 65;
    return index > 7 ? index - 1 : index;
  });
  const corner = {
    easting: (((first - 2) % 5) * 5 + (second % 5)) * SQUARE_M,
    northing: (19 - Math.floor(first / 5) * 5 - Math.floor(second / 5)) * SQUARE_M,
  };
  return inGridExtent(corner) ? corner : null;
}

function metresInSquare(metres: number): string {
  return String(Math.floor(metres % SQUARE_M)).padStart(5, "0");
}
