import { isPosition } from "@/geo/geodesy";
import { NO_VALUE } from "@/geo/format";
import { formatOsGridRef, isInOsGridArea, parseOsGridRef } from "./osGridRef";
import { encodePlusCode, parsePlusCode } from "./plusCode";
import type { CoordFormat, LatLng } from "@/geo/types";

/**
 * Two numbers with a comma between them, each with an optional degree sign and letter. The last letter
 * must be "E", "W", "East" or "West", not the start of another word as in "40.7, -74 with Ann". The
 * look-arounds reject parts of longer numbers such as "1e5", "151 12 33" or "1'200'000"; they also
 * keep the time linear for texts with thousands of digits.
 */
const DECIMAL_PAIR =
  /(?<!\de[-+]?)(-?(?<![\d.]|°\s?|\d['’′])\d+(?:\.\d+)?)\s*(?:°\s*)?(?:([NS])\s*)?,\s*(-?\d+(?:\.\d+|(?![^\w,;(\n]{0,2}\d)))(?!\.?\d|e[-+]?\d)(?:\s*°)?(?:\s*(E|W)(?:ast|est)?\b)?/i;

/** The start of a link whose place stands in the query. */
const QUERY_LINK = /geo:0,0\?q=/i;
/** Invisible characters around numbers in text copied from right-to-left languages. */
const DIRECTION_MARKS = /[\u200E\u200F\u061C\u202A-\u202E\u2066-\u2069]/g;
/** Arabic-Indic, extended Arabic-Indic and full-width digits: the last four bits are the digit. */
const FOREIGN_DIGITS = /[\u0660-\u0669\u06F0-\u06F9\uFF10-\uFF19]/g;
/** Typographic minus, hyphens and en dash in front of a number, but not as in "Bern–46.9". */
const MINUS_SIGNS = /(?<!\p{L})[\u2010-\u2013\u2212\uFF0D](?=\d)/gu;

/**
 * Finds a position in a text: a plus code, decimal degrees or an Ordnance Survey grid reference.
 * Short plus codes need a reference position nearby.
 */
export function parseCoordinates(
  text: string | null | undefined,
  reference?: LatLng | null,
): LatLng | null {
  if (!text) return null;
  const normalized = normalizeCoordinateText(text);
  const plusCode = parsePlusCode(normalized, reference);
  if (plusCode) return plusCode;
  const match = DECIMAL_PAIR.exec(normalized);
  if (!match) return parseOsGridRef(normalized);
  const [found, first, northSouth, second, eastWest] = match;
  const rest = normalized.slice(match.index + found.length);
  // "O" is west in Spanish and east in German; "52,5° N, 13,4° E" has decimal commas.
  if (!eastWest && (northSouth ? /^\s?\p{L}/u : /^\s*[NS][\s,;/]+\d/).test(rest)) return null;
  // "w" is also the Polish word for "in".
  if (eastWest === "w" && !northSouth && /^\s\p{L}/u.test(rest)) return null;
  const position = {
    latitude: Number(first) * (northSouth?.toUpperCase() === "S" ? -1 : 1),
    longitude: Number(second) * (eastWest?.toUpperCase() === "W" ? -1 : 1),
  };
  return isPosition(position) ? position : null;
}

function normalizeCoordinateText(text: string): string {
  return text
    .replace(DIRECTION_MARKS, "")
    .replace(QUERY_LINK, "")
    .replace(/[\u060C\uFF0C]/g, ",")
    .replace(/[\u066B\uFF0E]/g, ".")
    .replace(FOREIGN_DIGITS, (digit) => String(digit.charCodeAt(0) & 0xf))
    .replace(MINUS_SIGNS, "-");
}

export function formatCoordinates(
  latitude: number,
  longitude: number,
  format: CoordFormat = "DD",
): string {
  if (!Number.isFinite(latitude) || !Number.isFinite(longitude)) return NO_VALUE;
  if (format === "DMS")
    return `${formatDMS(latitude, "N", "S")}, ${formatDMS(longitude, "E", "W")}`;
  if (format === "PLUS") return encodePlusCode(latitude, longitude);
  const gridRef = format === "OSGB" ? formatOsGridRef(latitude, longitude) : null;
  return gridRef ?? `${latitude.toFixed(5)}, ${longitude.toFixed(5)}`;
}

/** Replaces "OSGB" by "DD" outside Great Britain. */
export function resolveCoordFormat(
  latitude: number,
  longitude: number,
  format: CoordFormat,
): CoordFormat {
  return format === "OSGB" && !isInOsGridArea(latitude, longitude) ? "DD" : format;
}

function formatDMS(value: number, positive: string, negative: string): string {
  const totalSeconds = Math.round(Math.abs(value) * 3600);
  const minutes = Math.floor(totalSeconds / 60) % 60;
  const degrees = Math.floor(totalSeconds / 3600);
  const padded = [minutes, totalSeconds % 60].map((part) => String(part).padStart(2, "0"));
  return `${degrees}°${padded[0]}'${padded[1]}"${value < 0 ? negative : positive}`;
}
