import { isPosition, wrapLongitude } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";

/*
 * Open Location Codes. Each of the first five digit pairs (latitude, longitude) divides a cell into
 * 20 × 20; up to five more digits divide it into 5 rows and 4 columns. Positions are counted in whole
 * cells of the finest grid, since rounding errors in degrees could give a neighbouring cell.
 */

const ALPHABET = "23456789CFGHJMPQRVWX";
const PAIR_DIGITS = 10;
const GRID_DIGITS = 5;
const DIGITS_BEFORE_PLUS = 8;
/** A cell of 11 digits is about 3 m wide. */
const ENCODED_DIGITS = 11;
/** Ten digits divide a degree into 8000 cells. */
const ROWS_PER_DEG = 8000 * 5 ** GRID_DIGITS;
const COLUMNS_PER_DEG = 8000 * 4 ** GRID_DIGITS;
/** Added before rounding down, against rounding errors of decimal degrees. */
const ROUNDING_CELLS = 1e-6;

const CODE = new RegExp(`([0${ALPHABET}]{2,8})\\+([${ALPHABET}]{2,})`, "i");

export function encodePlusCode(latitude: number, longitude: number): string {
  const northRow = 180 * ROWS_PER_DEG - 1;
  let row = Math.floor((latitude + 90) * ROWS_PER_DEG + ROUNDING_CELLS);
  let column = Math.floor((wrapLongitude(longitude) + 180) * COLUMNS_PER_DEG + ROUNDING_CELLS);
  row = Math.max(0, Math.min(northRow, row));
  let code = "";
  for (let i = 0; i < GRID_DIGITS; i++) {
    code = ALPHABET.charAt((row % 5) * 4 + (column % 4)) + code;
    row = Math.floor(row / 5);
    column = Math.floor(column / 4);
  }
  for (let i = 0; i < PAIR_DIGITS; i += 2) {
    code = ALPHABET.charAt(row % 20) + ALPHABET.charAt(column % 20) + code;
    row = Math.floor(row / 20);
    column = Math.floor(column / 20);
  }
  return `${code.slice(0, DIGITS_BEFORE_PLUS)}+${code.slice(DIGITS_BEFORE_PLUS, ENCODED_DIGITS)}`;
}

/**
 * Finds the first plus code in a text and returns its centre. A short code stands for the matching
 * place nearest to the reference position; without one the result is null.
 */
export function parsePlusCode(text: string, reference?: LatLng | null): LatLng | null {
  const [, start, end] = CODE.exec(text.toUpperCase()) ?? [];
  if (!start || !end || start.length % 2 === 1 || start.includes("0")) return null;
  const missing = DIGITS_BEFORE_PLUS - start.length;
  if (missing === 0) return decode(start + end);
  if (!reference || !isPosition(reference)) return null;
  const prefix = encodePlusCode(reference.latitude, reference.longitude).slice(0, missing);
  const sameCell = decode(prefix + start + end);
  if (!sameCell) return null;
  const cellDeg = 20 ** (2 - missing / 2);
  const latitude = nearest(sameCell.latitude, reference.latitude, cellDeg);
  return {
    latitude: Math.abs(latitude) < 90 ? latitude : sameCell.latitude,
    longitude: wrapLongitude(
      nearest(sameCell.longitude, wrapLongitude(reference.longitude), cellDeg),
    ),
  };
}

function nearest(value: number, reference: number, step: number): number {
  return value + Math.round((reference - value) / step) * step;
}

/** Null for a code outside the valid latitudes and longitudes. */
function decode(code: string): LatLng | null {
  const digits = Array.from(code.slice(0, PAIR_DIGITS + GRID_DIGITS), (digit) =>
    ALPHABET.indexOf(digit),
  );
  let south = 0;
  let west = 0;
  let height = 400 * ROWS_PER_DEG;
  let width = 400 * COLUMNS_PER_DEG;
  for (let i = 0; i < PAIR_DIGITS; i += 2) {
    height /= 20;
    width /= 20;
    south += digits[i]! * height;
    west += digits[i + 1]! * width;
  }
  for (const digit of digits.slice(PAIR_DIGITS)) {
    height /= 5;
    width /= 4;
    south += Math.floor(digit / 4) * height;
    west += (digit % 4) * width;
  }
  const latitude = (south + height / 2) / ROWS_PER_DEG - 90;
  const longitude = (west + width / 2) / COLUMNS_PER_DEG - 180;
  return latitude < 90 && longitude < 180 ? { latitude, longitude } : null;
}
