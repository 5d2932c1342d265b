import { readFileSync } from "node:fs";
import { brotliDecompressSync } from "node:zlib";
import { createNoise3D } from "simplex-noise";
import { chances } from "./chance.ts";
import { toMap } from "./mercator.ts";
import { heightFactors } from "./valleys.ts";

/** ETOPO5's heights, a byte every ten minutes of arc from 90° N 180° W. */
const COLUMNS = 2160;
const ROWS = 1081;
const DEGREES = 1 / 6;
const HIGHEST_M = 8800;

const EARTH_RADIUS_M = 6_371_000;

/**
 * Wavelengths of the generated ridges and hills in metres, which are added to the known heights.
 */
const FOLDS = [21_000, 9_500, 4_300, 2_000, 900, 400, 170];

/** Waves that vary the width of valleys. */
const SPURS = [
  { m: 3700, by: 0.34 },
  { m: 1300, by: 0.1 },
];

/** Wavelength at which the height of the ridges varies. */
const MASSIF_M = 70_000;

const FAR_FROM_WATER = { valley: 1, inland: 1 };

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

/** Ridged noise, rough on the ridges and smooth in the valleys, from −1 to about 1. */
function folds(x: number, y: number, z: number): number {
  let sum = -1;
  let part = 1.15;
  let weight = 1;
  for (const length of FOLDS) {
    const ridge = (1 - Math.abs(noise(x / length, y / length, z / length))) ** 2 * weight;
    sum += ridge * part;
    weight = Math.max(0.22, Math.min(1, ridge * 1.7));
    part *= 0.5;
  }
  return sum;
}

/** Height above sea level, for the terrain tiles and the elevation service. */
export function heightM(latitude: number, longitude: number, hasWaters = true): number {
  const known = knownHeight(latitude, longitude);
  const lat = (latitude * Math.PI) / 180;
  const lng = (longitude * Math.PI) / 180;
  const px = Math.cos(lat) * Math.cos(lng) * EARTH_RADIUS_M;
  const py = Math.cos(lat) * Math.sin(lng) * EARTH_RADIUS_M;
  const pz = Math.sin(lat) * EARTH_RADIUS_M;
  const [x, y] = toMap(longitude, latitude);
  const { valley, inland } = hasWaters ? heightFactors(x - Math.floor(x), y) : FAR_FROM_WATER;
  if (inland === 0) return 0;
  const spurs = SPURS.reduce((sum, { m, by }) => sum + by * noise(px / m, py / m, pz / m), 0);
  const slope = valley === 1 ? 1 : Math.min(1, valley * (1 + spurs));
  const share = slope * slope * (3 - 2 * slope);
  const massif = 1 + 0.55 * noise(px / MASSIF_M, py / MASSIF_M, pz / MASSIF_M);
  const reachM =
    massif * Math.min(6 + known.heightM * 0.28 + known.steepness * 4000, known.heightM * 0.6);
  const fullM = known.heightM + reachM * (folds(px, py, pz) * share - 0.8 * (1 - share));
  return Math.max(0, fullM) * inland * (2 - inland);
}
