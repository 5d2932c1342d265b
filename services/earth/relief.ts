import { readFileSync } from "node:fs";
import { brotliDecompressSync } from "node:zlib";
import { createNoise3D } from "simplex-noise";
import { chances } from "./chance.ts";
import { toLatitude, toLongitude } from "./mercator.ts";

/** ETOPO5's heights, a byte every ten minutes of arc from 90° N 180° W. */
const COLUMNS = 2160;
const ROWS = 1081;
const DEGREES = 1 / 6;
const HIGHEST_M = 8800;

const EARTH_RADIUS_M = 6_371_000;

/** Made-up ridges and hills on top of the known heights, from mountain chains to hummocks. */
const FOLDS = [21_000, 9_500, 4_300, 2_000, 900, 400, 170];

const noise = createNoise3D(chances(5));

let bytes: Buffer | undefined;

/** The known heights, smoothed by a cubic spline. The bytes are square roots of heights. */
function knownHeight(latitude: number, longitude: number): { heightM: number; steepness: number } {
  bytes ??= brotliDecompressSync(readFileSync(new URL("./data/relief.br", import.meta.url)));
  const column = (longitude + 180) / DEGREES;
  const row = (90 - latitude) / DEGREES;
  const left = Math.floor(column);
  const top = Math.floor(row);
  const across = weights(column - left);
  const down = weights(row - top);
  let sum = 0;
  let squares = 0;
  for (let j = 0; j < 4; j++) {
    const line = Math.max(0, Math.min(ROWS - 1, top - 1 + j)) * COLUMNS;
    for (let i = 0; i < 4; i++) {
      const byte = bytes[line + ((left - 1 + i + COLUMNS) % COLUMNS)]! / 255;
      const weight = across[i]! * down[j]!;
      sum += weight * byte;
      squares += weight * byte * byte;
    }
  }
  return { heightM: sum * sum * HIGHEST_M, steepness: Math.sqrt(Math.max(0, squares - sum * sum)) };
}

function weights(t: number): number[] {
  const rest = 1 - t;
  return [
    rest ** 3 / 6,
    (3 * t ** 3 - 6 * t * t + 4) / 6,
    (3 * rest ** 3 - 6 * rest * rest + 4) / 6,
    t ** 3 / 6,
  ];
}

/** Metres above the sea, the same for the shaded map and for whoever asks for a height. */
export function heightM(latitude: number, longitude: number): number {
  const known = knownHeight(latitude, longitude);
  const lat = (latitude * Math.PI) / 180;
  const lng = (longitude * Math.PI) / 180;
  const x = Math.cos(lat) * Math.cos(lng) * EARTH_RADIUS_M;
  const y = Math.cos(lat) * Math.sin(lng) * EARTH_RADIUS_M;
  const z = Math.sin(lat) * EARTH_RADIUS_M;
  const reachM = 6 + known.heightM * 0.12 + known.steepness * 5000;
  let made = 0;
  let part = 0.5;
  let crest = 1;
  for (const length of FOLDS) {
    const ridge = 1 - 2 * Math.abs(noise(x / length, y / length, z / length));
    made += ridge * part * crest;
    crest = Math.max(0.2, Math.min(1, 0.6 + ridge * 0.6));
    part *= 0.47;
  }
  return Math.max(0, known.heightM + made * Math.min(reachM, known.heightM * 0.9));
}

export function heightOnMapM(x: number, y: number): number {
  return heightM(toLatitude(y), toLongitude(x));
}
