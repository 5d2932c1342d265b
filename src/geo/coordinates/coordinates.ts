import { NO_VALUE } from "@/geo/format";
import { isPosition } from "@/geo/geodesy";
import type { CoordFormat, LatLng } from "@/geo/types";
import { formatOsGridRef, isInOsGridArea, parseOsGridRef } from "./osGridRef";
import { encodePlusCode, parsePlusCode } from "./plusCode";

/** A number with decimals, but not the end of "33° 52.5" or "1'200'000.5". */
const decimal = (minDecimals: number) =>
  String.raw`(?<![\d.]|\d['’′]|°\s?)\d+\.\d{${minDecimals},}(?!\.?\d|e[-+]?\d)`;
/** A whole number, but no part of "151 12 33", "1'200'000", "12:05" or "1e5". */
const WHOLE = String.raw`(?<!\.|\d[^,;(\n]{0,2})\d+(?![^,;(\n]{0,2}\d)`;
/** The word after the numbers on the same line, e.g. "E" or "West", or a lone "W" on the next line. */
const WORD = String.raw`(?:[^\S\n]*(?:([\p{L}\d]+)|\n[^\S\n]*(W)(?![\p{L}\d-])))?`;
/** Coordinates in decimal degrees, e.g. "51.5, -0.12" or "51.5° N, 0.12° West". */
const pairOf = (number: string, start = "") =>
  new RegExp(
    String.raw`${start}(-?(?:${number}))\s*(?:°\s*)?(?:([NS])\s*)?,\s*(-?(?:${number}))(?:\s*°)?${WORD}`,
    "iu",
  );
/** Prevents a match with the last two numbers of "47.5, 8.5417, 15.75", which ends with an altitude or zoom. */
const FIRST_OF_PAIR = String.raw`(?<!\.\d+°?\s*,\s*-?)`;
/** Searched for first: "Stand 3, 47.3769, 8.5417" isn't at 3, 47. */
const PRECISE_PAIR = pairOf(decimal(2), FIRST_OF_PAIR);
const ANY_PAIR = pairOf(`${decimal(1)}|${WHOLE}`);

const LINK = /(?:https?:\/\/|geo:)\S+/gi;
/** The marked place in a link of Google Maps, which also has the middle of the map: "@47.1,8.5,17z". */
const PLACE_IN_LINK = /!3d(-?\d+(?:\.\d+)?)!4d(-?\d+(?:\.\d+)?)/;
/** Links of these maps have the longitude first. */
const LONGITUDE_FIRST = /\b(?:yandex|2gis|mapy|geoportail)\.[a-z]\S*/gi;
/** Stands for a space in a link, but not in a full plus code. */
const SPACE_IN_LINK = /(?<![2-9CFGHJMPQRVWX]{8})\+/gi;
/** Links such as "geo:0,0?q=47.1,8.5(Hut)" have the place in their query. */
const QUERY_LINK = /geo:0,0\?q=/i;
/** Invisible characters around numbers in text copied from right-to-left languages. */
const DIRECTION_MARKS = /[\u200E\u200F\u061C\u202A-\u202E\u2066-\u2069]/g;
/** Arabic-Indic, extended Arabic-Indic and full-width digits: the last four bits are the digit. */
const FOREIGN_DIGITS = /[\u0660-\u0669\u06F0-\u06F9\uFF10-\uFF19]/g;
/** Typographic minus, hyphens and en dash in front of a number, but not as in "Bern–46.9". */
const MINUS_SIGNS = /(?<!\p{L})[\u2010-\u2013\u2212\uFF0D](?=\d)/gu;
/** Coordinates with decimal commas, as map apps copy them in many languages: "45,4800641, 9,2105307". */
const DECIMAL_COMMAS = /(?<![\d.,])(\d{1,3}),(\d{4,}[\s°NS]*,\s*-?\d{1,3}),(?=\d{4})/gi;

/**
 * Finds a position in a text: a plus code, decimal degrees or an Ordnance Survey grid reference.
 * Short plus codes need a reference position nearby.
 */
export function parseCoordinates(
  text: string | null | undefined,
  reference?: LatLng | null,
): LatLng | null {
  if (!text) return null;
  const place = PLACE_IN_LINK.exec(text);
  if (place) return positionOrNull(Number(place[1]), Number(place[2]));
  const normalized = normalizeCoordinateText(text);
  const plusCode = parsePlusCode(normalized, reference);
  if (plusCode) return plusCode;
  const match = PRECISE_PAIR.exec(normalized) ?? ANY_PAIR.exec(normalized);
  if (!match) return parseOsGridRef(normalized);
  const [found, first, northSouth, second, word = "", wrappedWest] = match;
  // "O" is west in Spanish and east in German. Without "N" or "S", an "o" can be a word: "o 18:00" in Polish.
  if (word === "O" || /^o(este|uest|vest)$/i.test(word)) return null;
  // "52,5° N, 13,4° E" has decimal commas.
  const isUnclear = northSouth ? /^[NSO]$/i.test(word) : /(°|,\d+)\s*[NSO]$/i.test(found);
  if (isUnclear) return null;
  // Mails and PDFs can have a line break before the "W". Without "N" or "S", it may begin another sentence.
  const isWest = /^w(est)?$/i.test(word) || (northSouth && wrappedWest);
  const isSouth = northSouth?.toUpperCase() === "S";
  return positionOrNull(
    isSouth ? -Math.abs(Number(first)) : Number(first),
    isWest ? -Math.abs(Number(second)) : Number(second),
  );
}

function positionOrNull(latitude: number, longitude: number): LatLng | null {
  const position = { latitude, longitude };
  return isPosition(position) ? position : null;
}

function normalizeCoordinateText(text: string): string {
  return text
    .replace(LONGITUDE_FIRST, "")
    .replace(LINK, (link) => link.replace(/%2C/gi, ",").replace(SPACE_IN_LINK, " "))
    .replace(DIRECTION_MARKS, "")
    .replace(QUERY_LINK, "")
    .replace(/[\u060C\uFF0C]/g, ",")
    .replace(/[\u066B\uFF0E]/g, ".")
    .replace(FOREIGN_DIGITS, (digit) => String(digit.charCodeAt(0) & 0xf))
    .replace(MINUS_SIGNS, "-")
    .replace(DECIMAL_COMMAS, "$1.$2.");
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
