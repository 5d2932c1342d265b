import type { en } from "@/i18n/en";
import {
  allCountryCodes,
  codesInContinent,
  type Continent,
  continentOf,
  CONTINENTS,
  subregionOf,
} from "./continents";
import { getBucket } from "./guessScoring";
import { currentStreak, type ScoredGuess } from "./guessStats";
import { countryCodeOf, isLandmarkId } from "./guessTargets";

const STREAK_DAYS = 7;
const BULLSEYES_IN_A_ROW = 3;
const BULLSEYE_COUNTRIES = 5;
/** Of a country less than 5° wide. */
const NARROW_HALF_WIDTH_DEG = 2.5;

type Texts = typeof en.trophies;
export type TrophyId = { [K in keyof Texts]: Texts[K] extends string ? never : K }[keyof Texts];

/** All that was ever guessed, as the trophies look at it. */
interface PlayerRecord {
  guesses: readonly ScoredGuess[];
  now: number;
  /** Own pins and landmarks. */
  placeIds: readonly string[];
  countryCodes: ReadonlySet<string>;
  longestBullseyeRun: number;
  bullseyesAtCountries: readonly ScoredGuess[];
}

export interface Trophy {
  id: TrophyId;
  test: (record: PlayerRecord) => boolean;
}

function isBullseye({ errorDegrees, arcHalfWidthDeg }: ScoredGuess): boolean {
  return getBucket(errorDegrees, arcHalfWidthDeg) === "hit";
}

function longestBullseyeRun(guesses: readonly ScoredGuess[]): number {
  let longest = 0;
  let run = 0;
  for (const guess of [...guesses].sort((a, b) => a.timestamp - b.timestamp)) {
    run = isBullseye(guess) ? run + 1 : 0;
    longest = Math.max(longest, run);
  }
  return longest;
}

function recordOf(guesses: readonly ScoredGuess[], now: number): PlayerRecord {
  const codes = guesses.map(({ pinId }) => countryCodeOf(pinId));
  return {
    guesses,
    now,
    placeIds: guesses.flatMap(({ pinId }, i) => (codes[i] === null ? pinId : [])),
    countryCodes: new Set(codes.filter((code) => code !== null)),
    longestBullseyeRun: longestBullseyeRun(guesses),
    bullseyesAtCountries: guesses.filter((guess, i) => codes[i] !== null && isBullseye(guess)),
  };
}

function hasGuessedAll(codes: readonly string[], { countryCodes }: PlayerRecord): boolean {
  return codes.every((code) => countryCodes.has(code));
}

function hasGuessedIn(continent: Continent, { countryCodes }: PlayerRecord): boolean {
  return [...countryCodes].some((code) => continentOf(code) === continent);
}

function ofContinent(prefix: "continent" | "sweep", continent: Continent) {
  const name = continent.charAt(0).toUpperCase() + continent.slice(1);
  return `${prefix}${name}` as `${typeof prefix}${Capitalize<Continent>}`;
}

/** In the order in which they are shown. */
export const TROPHIES: readonly Trophy[] = [
  { id: "firstPin", test: ({ placeIds }) => placeIds.some((id) => !isLandmarkId(id)) },
  { id: "firstLandmark", test: ({ placeIds }) => placeIds.some(isLandmarkId) },
  { id: "firstCountry", test: ({ countryCodes }) => countryCodes.size > 0 },
  {
    id: "streak7",
    test: ({ guesses, now }) => currentStreak(guesses, now) >= STREAK_DAYS,
  },
  { id: "bullseye", test: (record) => record.longestBullseyeRun > 0 },
  {
    id: "fiveCountries",
    test: ({ bullseyesAtCountries }) =>
      new Set(bullseyesAtCountries.map(({ pinId }) => pinId)).size >= BULLSEYE_COUNTRIES,
  },
  {
    id: "precision",
    test: ({ bullseyesAtCountries }) =>
      bullseyesAtCountries.some(
        ({ arcHalfWidthDeg = Infinity }) => arcHalfWidthDeg < NARROW_HALF_WIDTH_DEG,
      ),
  },
  { id: "streak3", test: (record) => record.longestBullseyeRun >= BULLSEYES_IN_A_ROW },
  ...CONTINENTS.map((continent) => ({
    id: ofContinent("continent", continent),
    test: (record: PlayerRecord) => hasGuessedIn(continent, record),
  })),
  {
    id: "regionCentralAmerica",
    test: ({ countryCodes }) =>
      [...countryCodes].some((code) => subregionOf(code) === "centralAmerica"),
  },
  {
    id: "globeTrotter",
    test: (record) => CONTINENTS.every((continent) => hasGuessedIn(continent, record)),
  },
  ...CONTINENTS.map((continent) => ({
    id: ofContinent("sweep", continent),
    test: (record: PlayerRecord) => hasGuessedAll(codesInContinent(continent), record),
  })),
  { id: "allCountries", test: (record) => hasGuessedAll(allCountryCodes(), record) },
];

export function getTrophyById(id: string): Trophy | undefined {
  return TROPHIES.find((trophy) => trophy.id === id);
}

/** All that this history earns, also what was earned before. */
export function evaluateTrophies(
  guesses: readonly ScoredGuess[],
  now: number = Date.now(),
): TrophyId[] {
  const record = recordOf(guesses, now);
  return TROPHIES.filter(({ test }) => test(record)).map(({ id }) => id);
}
