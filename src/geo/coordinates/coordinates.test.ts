/*
 * Pins down how positions are read from free text and links, and how they are written in each
 * format. The first tables set text that must give a position against text that must give null,
 * because a wrong place is worse than none. The plus code tests cover both directions, including
 * short codes, which need a reference position to be completed. The last tests cover the written
 * formats and the fallback to decimal degrees.
 */
import { describe, expect, test } from "vitest";
import { formatCoordinates, parseCoordinates, resolveCoordFormat } from "./coordinates";
import { encodePlusCode } from "./plusCode";

/**
 * Reference for short plus codes, well within half a degree of the place expected for "9G8F+6X".
 */
const ZURICH = { latitude: 47.4, longitude: 8.6 };

test.each([
  ["51.5074, -0.1278", 51.5074, -0.1278],
  ["51.5074° N, 0.1278° W", 51.5074, -0.1278],
  ["51.5074 s, 0.1278 e", -51.5074, 0.1278],
  ["51.5 N, 0.12 West", 51.5, -0.12],
  ["51.5, 0.12 w", 51.5, -0.12],
  ["Meet at 51.5,-0.1 today", 51.5, -0.1],
  ["Meet at 40.7, -74 with Ann", 40.7, -74],
  ["-33.8688° S, 151.2093° E", -33.8688, 151.2093],
  ["51.5074 N, -0.1278 W", 51.5074, -0.1278],
  ["40.7128° N, 74.0060°\r\nW", 40.7128, -74.006],
  ["33.4489 S, 70.6693\n  w, near the gate", -33.4489, -70.6693],
  ["52.52° N, 13.405° Ost", 52.52, 13.405],
  ["47.3769 N, 8.5417 over there", 47.3769, 8.5417],
  ["52.2297, 21.0122 o 18:00", 52.2297, 21.0122],
  ["Camp 5-33.86, 151.2", -33.86, 151.2],
  ["51,5, 0,12", 51, 5],
  ["45,4800641, 9,2105307", 45.4800641, 9.2105307],
  ["Camp: −33,8688° S,151,2093° E", -33.8688, 151.2093],
  ["https://maps.example/@47.3769,8.5417,1500m", 47.3769, 8.5417],
  ["+51.5, 0.12", 51.5, 0.12],
  ["90, 180", 90, 180],
  ["-90, -180", -90, -180],
  ["٥١٫٥، ٠٫١٢", 51.5, 0.12],
  ["\u200F۵۱٫۵، ۰٫۱۲", 51.5, 0.12],
  ["５１．５，－０．１２", 51.5, -0.12],
  ["−33.8688, 151.2093", -33.8688, 151.2093],
  ["40.7128° N, –74.006°", 40.7128, -74.006],
  ["40.7128, \u201174.006", 40.7128, -74.006],
  ["geo:-33.8688,151.2093?z=14", -33.8688, 151.2093],
  ["geo:0,0?q=-33.8688,151.2093(Car)", -33.8688, 151.2093],
  ["https://maps.example/22+Church+St/@51,0,17z/data=!3d51.5074!4d-0.1278!16s", 51.5074, -0.1278],
  ["https://maps.example/?q=51.5074%2C-0.1278", 51.5074, -0.1278],
  ["https://maps.example/search/51.5074,+-0.1278?entry=tts", 51.5074, -0.1278],
  ["https://maps.example/?q=22,+8001+Bern&ll=46.9511,7.4386", 46.9511, 7.4386],
  ["Stand 3, 47.3769, 8.5417", 47.3769, 8.5417],
  ["https://maps.example/@40.7,-74.0061,15.75z", 40.7, -74.0061],
  ["https://mapy.example/?id=14.4378%2C50.0755 50.0755, 14.4378", 50.0755, 14.4378],
  ["Camp – 51.5, –0.1", 51.5, -0.1],
  ["'51.5074, -0.1278'", 51.5074, -0.1278],
  ["12:05:10 51.5074, -0.1278 35 m", 51.5074, -0.1278],
  ["12:05:10, 51.5074, -0.1278", 51.5074, -0.1278],
  ["47.2297, 8.6721 Wädenswil", 47.2297, 8.6721],
  ["Bern–46.95, 7.44", 46.95, 7.44],
  ["‘Hut 5’ 46.95, 7.44", 46.95, 7.44],
  ["50, 10\n51, 11", 50, 10],
  ["51.5 N, 0.12 home", 51.5, 0.12],
  ["51.5074, -0.1278 S-Bahn", 51.5074, -0.1278],
  ["51.5074° N, 0.1278°\nS-Bahn", 51.5074, 0.1278],
  ["51.5074° N, 0.1278°\nW-LAN", 51.5074, 0.1278],
  ["51.5074, 0.1278\r\nW 5 km", 51.5074, 0.1278],
  ["50, 10 - 5 km away", 50, 10],
  ["2'600'000, 1'200'000 (46.9511, 7.4386)", 46.9511, 7.4386],
])("%s is read as %f, %f", (text, latitude, longitude) => {
  // No reference position is passed, so each text must be enough by itself.
  expect(parseCoordinates(text)).toEqual({ latitude, longitude });
});

test("an Ordnance Survey reference is read if the text has no decimal degrees", () => {
  // Four digits mean a tolerance of 0.00005°, some 5 m of latitude.
  expect(parseCoordinates("summit: NN 16671 71281")!.latitude).toBeCloseTo(56.79685, 4);
});

// Ambiguous text is refused, not guessed at. "O" is east in German but west in Spanish, so
// "99.1332° O" gives null, while "Ost" in the table above is read. Degrees with minutes are
// refused too, even in the form that formatCoordinates writes. The run of a million digits demands
// that very long input is coped with.
test.each([
  null,
  "",
  "somewhere",
  "91, 0",
  "45, 181",
  "9".repeat(400) + ", 0",
  "+51.5, +0.12",
  "51.5N 0.12W",
  "N 51.5, W 0.12",
  "19.4326° N, 99.1332° O",
  "19.4326 N, 99.1332 oeste",
  "19.4326 N, 99.1332 o",
  "19.4326, 99.1332 O",
  "48.8566, 2.3522 Ouest",
  // The longitude is first.
  "https://yandex.ru/maps/?ll=37.6176%2C55.7559&z=17",
  "https://2gis.ru/moscow?m=37.6176%2C55.7559%2F17",
  "https://mapy.com/en/turisticka?source=coor&id=14.4378%2C50.0755&x=14.4378&y=50.0755&z=17",
  "https://www.geoportail.gouv.fr/carte?c=2.3522,48.8566&z=15",
  "52,52° N, 13,405° E",
  "52,52 N, 13,405 E",
  "51°30'27\"N, 0°07'40\"W",
  "47° 33.208 N, 12° 55.018 E",
  "47º 33.208 N, 12º 55.018 E",
  "33 52 08 S, 151 12 33 E",
  "33°52'08 S, 151°12'33 E",
  "33:52:08 S, 151:12:33 E",
  "33-52-08 S, 151-12-33 E",
  "52 30.5, 13 24.3",
  "2'600'000, 1'200'000",
  "2’600’000, 1’200’000, 90 m",
  "2 600 000, 1 200 000",
  "2 600 000, 1 200 000, 90 m",
  "600'000, 200'000",
  ".5, 3",
  "1e5, 3",
  "1e-5, 3",
  "3, 12e5",
  "9".repeat(1_000_000),
  "9G8F+6X",
  "9G8F+6",
  "8FVC9G00+22",
  "XXVC9G8F+6X",
])("%j gives no position", (text) => {
  expect(parseCoordinates(text)).toBeNull();
});

describe("plus codes", () => {
  test("a short code without a reference position is rejected", () => {
    // A reference with a NaN coordinate counts as none.
    expect(parseCoordinates("9G8F+6X", { latitude: NaN, longitude: 8 })).toBeNull();
  });

  test("an address in a link is no short code", () => {
    // "22+Ch" uses just characters that plus codes allow, so the link could pass for a short code
    // near the reference.
    expect(parseCoordinates("https://maps.example/place/22+Church+St", ZURICH)).toBeNull();
  });

  // The expected position is the centre of the code's cell: ten digits span 0.000125°, so 47.3655
  // becomes 47.3655625. "9G8F+6X" recurs every degree. From latitude 46.95 the match at 47.3656 is
  // 0.42° away and the one at 46.3656 0.58°, so the former wins. In the last row the nearest match
  // lies across the 180° meridian.
  test.each([
    ["8FVC9G8F+6X", null, 47.3655625, 8.5249375],
    ["meet at 8fvc9g8f+6xq, ok?", null, 47.3655875, 8.524984375],
    ["https://codes.example/8FVC9G8F+6X", null, 47.3655625, 8.5249375],
    ["9G8F+6X", ZURICH, 47.3655625, 8.5249375],
    // Near the edge of a cell, the nearest matching place lies in the neighbouring cell.
    ["9G8F+6X", { latitude: 46.95, longitude: 8.03 }, 47.3655625, 8.5249375],
    ["9G8F+6X", { latitude: 48.1, longitude: 9.2 }, 48.3655625, 9.5249375],
    ["2222+22", { latitude: -17.01, longitude: 179.99 }, -16.9999375, -179.9999375],
  ])("%s near %j", (text, reference, latitude, longitude) => {
    const position = parseCoordinates(text, reference)!;
    expect(position.latitude).toBeCloseTo(latitude, 6);
    expect(position.longitude).toBeCloseTo(longitude, 6);
  });

  // Sweeps diagonally over the globe, from about 80° south to 79° north, to meet many cell edges.
  test("a short code is completed to the original place", () => {
    for (let i = 0; i < 2000; i++) {
      const reference = { latitude: -80 + i * 0.0797, longitude: -179.9 + i * 0.1797 };
      // The offset of 0.02° must stay below half of 0.05°, the interval at which a code without
      // its first six digits recurs. A larger one could make a neighbouring match the nearest.
      const place = { latitude: reference.latitude + 0.02, longitude: reference.longitude - 0.02 };
      const code = encodePlusCode(place.latitude, place.longitude);
      const full = parseCoordinates(code);
      for (const dropped of [2, 4, 6]) {
        // Dropping 2, 4 or 6 digits leaves a code that recurs every 20°, 1° or 0.05°.
        const found = parseCoordinates(code.slice(dropped), reference)!;
        expect(found.latitude).toBeCloseTo(full!.latitude, 9);
        expect(found.longitude).toBeCloseTo(full!.longitude, 9);
      }
    }
  });

  // Latitude 90 belongs to the topmost cell, as no cell starts there, and longitude 180 is written
  // as -180.
  test.each([
    [47.365590001, 8.524997001, "8FVC9G8F+6XQ"],
    // On the edge of a cell, where rounding errors could give the neighbouring cell.
    [53.4843, 15.266, "9F5QF7M8+PCC"],
    [90, 0, "CFX2X2X2+X2R"],
    [0, 180, "62G22222+222"],
  ])("%f, %f is %s", (latitude, longitude, code) => {
    expect(encodePlusCode(latitude, longitude)).toBe(code);
  });
});

// Seconds are rounded before the split into parts: 59.99999° is 59°59'59.96", which must become
// 60°00'00" and not 59°59'60". A place outside the British grid falls back to decimal degrees, and
// NaN gives a dash.
test.each([
  [51.5074, -0.1278, "DD", "51.50740, -0.12780"],
  [51.5074, -0.1278, "DMS", "51°30'27\"N, 0°07'40\"W"],
  [59.99999, 0, "DMS", "60°00'00\"N, 0°00'00\"E"],
  [-33.8568, 151.2153, "DMS", "33°51'24\"S, 151°12'55\"E"],
  [56.79685, -5.0036, "OSGB", "NN 16671 71281"],
  [48.8566, 2.3522, "OSGB", "48.85660, 2.35220"],
  [NaN, 2.3522, "PLUS", "—"],
] as const)("%f, %f as %s is %s", (latitude, longitude, format, text) => {
  expect(formatCoordinates(latitude, longitude, format)).toBe(text);
});

test("outside Great Britain decimal degrees replace the grid reference", () => {
  expect(resolveCoordFormat(48.8566, 2.3522, "OSGB")).toBe("DD");
  expect(resolveCoordFormat(56.79685, -5.0036, "OSGB")).toBe("OSGB");
  // The fallback concerns the grid alone: plus codes exist everywhere, so the same place keeps
  // "PLUS".
  expect(resolveCoordFormat(48.8566, 2.3522, "PLUS")).toBe("PLUS");
});
