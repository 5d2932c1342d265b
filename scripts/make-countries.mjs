// Makes the guessing game's tables of countries: their outlines, and their names in each language.
import { readFile, writeFile } from "node:fs/promises";
import { merge } from "topojson-client";
import { allCountryCodes } from "../src/rules/continents.ts";
import { countryName } from "./countryNames.mjs";

const LANGUAGES = "ar de en es es-ES fr it ja ko pl pt ru uk".split(" ");

/** Countries by how many people worldwide could find them on a globe. */
const BEST_KNOWN = "AR AU BR CA CH CN DE EG ES FR GB GR IN IS IT JP KR MX NO NZ RU SE TR US ZA";
const LEAST_KNOWN =
  "AM AZ BF BI BJ BN BT BW BY BZ CF CG CI CM DJ ER FJ GA GH GM GN GQ GW GY HN KG KM LA LR LS LU LV " +
  "MD ME MK ML MR MW NA NE PG RW SB SI SL SN SR SS SV SZ TD TG TJ TL TM TT UG UZ VU ZM";

/** Codes of countries by their names in the data, where these are unusual. */
const CODES_BY_NAME = {
  "Bosnia and Herz.": "BA",
  "Central African Rep.": "CF",
  Congo: "CG",
  "Côte d'Ivoire": "CI",
  "Dem. Rep. Congo": "CD",
  "Dominican Rep.": "DO",
  "Eq. Guinea": "GQ",
  Macedonia: "MK",
  Myanmar: "MM",
  "S. Sudan": "SS",
  "Solomon Is.": "SB",
  "Trinidad and Tobago": "TT",
  Turkey: "TR",
  "United States of America": "US",
  eSwatini: "SZ",
  // The data shows de facto borders; the game uses those of the United Nations.
  Kosovo: "RS",
  "N. Cyprus": "CY",
  Somaliland: "SO",
};

const codes = allCountryCodes();
const englishNames = new Intl.DisplayNames("en", { type: "region" });
for (const code of codes) CODES_BY_NAME[englishNames.of(code)] ??= code;

// Natural Earth's countries at 1:110 million.
const atlas = JSON.parse(
  await readFile(
    new URL("../node_modules/world-atlas/countries-110m.json", import.meta.url),
    "utf8",
  ),
);

/** The country of an area, with corrections to the data; null for areas that the game omits. */
function ownerOf(code, outline) {
  const lngs = outline.map(([lng]) => lng);
  const lats = outline.map(([, lat]) => lat);
  const isWithin = (west, south, east, north) =>
    Math.min(...lngs) > west &&
    Math.min(...lats) > south &&
    Math.max(...lngs) < east &&
    Math.max(...lats) < north;
  // Overseas areas with codes of their own, which would shift the centre of the country.
  const isFrenchGuiana = code === "FR" && isWithin(-55, 2, -51, 6);
  const isSvalbard = code === "NO" && isWithin(9, 74, 34, 81);
  if (isFrenchGuiana || isSvalbard) return null;
  const isCrimea = code === "RU" && isWithin(32, 44, 37, 47);
  return isCrimea ? "UA" : code;
}

/** Topological polygons by country, so that adjacent areas are merged. */
const areas = Object.fromEntries(codes.map((code) => [code, []]));
for (const shape of atlas.objects.countries.geometries) {
  const code = CODES_BY_NAME[shape.properties.name];
  if (!(code in areas)) continue;
  for (const arcs of shape.type === "Polygon" ? [shape.arcs] : shape.arcs) {
    const area = { type: "Polygon", arcs };
    const [polygon] = merge(atlas, [area]).coordinates;
    // North Korea has an empty one.
    if (!polygon) continue;
    const owner = ownerOf(code, polygon[0]);
    if (owner) areas[owner].push(area);
  }
}

/** Cuts an outline that crosses 180° into one for each side. */
function cutAtDateLine(outline) {
  const open = outline.slice(0, -1);
  const running = [open[0]];
  for (const [lng, lat] of open.slice(1)) {
    const before = running.at(-1)[0];
    running.push([lng + 360 * Math.round((before - lng) / 360), lat]);
  }
  return [-360, 0, 360]
    .map((shift) => running.map(([lng, lat]) => [lng + shift, lat]))
    .map((shifted) => above(LNG, -180, below(LNG, 180, shifted)))
    .filter((side) => side.length > 2);
}

const LNG = 0;
const LAT = 1;
const below = (axis, limit, outline) => keepSide(outline, axis, limit, 1);
const above = (axis, limit, outline) => keepSide(outline, axis, limit, -1);

/** The part of an outline on one side of a meridian or parallel. */
function keepSide(outline, axis, limit, sign) {
  const isKept = (point) => sign * (point[axis] - limit) <= 0;
  return outline.flatMap((point, i) => {
    const before = outline.at(i - 1);
    const kept = isKept(point) ? [point] : [];
    if (isKept(before) === isKept(point)) return kept;
    const share = (limit - before[axis]) / (point[axis] - before[axis]);
    const border = before.map((value, side) => value + share * (point[side] - value));
    border[axis] = limit;
    return [border, ...kept];
  });
}

/** Corrections of de facto borders within a single outline. */
const CORRECTED_BORDERS = {
  // The data includes Western Sahara.
  MA: (outline) => above(LAT, 27 + 40 / 60, outline),
  // The data assigns the Golan Heights to Israel.
  SY: (outline) =>
    outline.flatMap((corner) =>
      String(corner.map(toHundredths)) === "35.84,32.87" ? GOLAN_WEST : [corner],
    ),
};
const GOLAN_WEST = [
  [35.65, 32.75],
  [35.64, 32.9],
  [35.62, 33.05],
  [35.62, 33.24],
];

/** Twice the area of an outline, and its centroid, calculated in degrees. */
function centroidOf(outline) {
  let area = 0;
  let lng = 0;
  let lat = 0;
  outline.forEach(([x, y], i) => {
    const [beforeX, beforeY] = outline.at(i - 1);
    const cross = beforeX * y - x * beforeY;
    area += cross;
    lng += (beforeX + x) * cross;
    lat += (beforeY + y) * cross;
  });
  return { area: Math.abs(area), lng: lng / (3 * area), lat: lat / (3 * area) };
}

/** Centre of the largest area: on the parallel of the centroid, but always inside the area. */
function middleOf(outlines) {
  const largest = outlines.toSorted((a, b) => centroidOf(b).area - centroidOf(a).area)[0];
  const { lng, lat } = centroidOf(largest);
  const borders = largest
    .flatMap(([x, y], i) => {
      const [beforeX, beforeY] = largest.at(i - 1);
      return y > lat === beforeY > lat ? [] : [x + ((lat - y) / (beforeY - y)) * (beforeX - x)];
    })
    .sort((a, b) => a - b);
  const spans = borders.flatMap((from, i) => (i % 2 === 0 ? [[from, borders[i + 1]]] : []));
  if (spans.some(([from, to]) => from < lng && lng < to)) return [lat, lng];
  const [from, to] = spans.sort((a, b) => b[1] - b[0] - (a[1] - a[0]))[0];
  return [lat, (from + to) / 2];
}

const toHundredths = (deg) => Math.round(deg * 100) / 100;

/** Rounds the corners and removes duplicates. */
function simplified(outline) {
  const rounded = outline.map((corner) => corner.map(toHundredths));
  return rounded.filter((corner, i) => String(corner) !== String(rounded.at(i - 1)));
}

const countries = codes.map((code) => {
  // The first ring of an area is its outline, the others are holes.
  const whole = merge(atlas, areas[code]).coordinates.flatMap(([ring]) => cutAtDateLine(ring));
  const outlines = whole.map(CORRECTED_BORDERS[code] ?? ((outline) => outline));
  return {
    code,
    fame: BEST_KNOWN.includes(code) ? 1 : LEAST_KNOWN.includes(code) ? 3 : 2,
    c: middleOf(outlines).map(toHundredths),
    r: outlines.map((ring) => simplified(ring).flatMap(([lng, lat]) => [lat, lng])),
  };
});

const names = Object.fromEntries(
  LANGUAGES.map((language) => [
    language,
    Object.fromEntries(codes.map((code) => [code, countryName(code, language)])),
  ]),
);

async function save(name, table) {
  const file = new URL(`../assets/countries/${name}.json`, import.meta.url);
  await writeFile(file, `${JSON.stringify(table)}\n`);
}
await save("outlines", { v: "ne_110m_admin_0", countries });
await save("names", names);
