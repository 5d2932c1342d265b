/*
 * Decides which trophies a history of guesses earns. The history is first sorted and split by kind
 * of target into one context, and then each entry of a declarative list tests that context.
 * Nothing is stored between evaluations, so the result follows from the guesses and the given time
 * alone. The ids are tied to the translation table, which makes the compiler reject a trophy
 * without texts.
 */
import type en from "@/i18n/tables/en.json";
import {
  allCountryCodes,
  codesInContinent,
  codesInSubregion,
  type Continent,
  continentOf,
  CONTINENTS,
} from "./continents";
import { getBucket } from "./guessScoring";
import { currentStreak, type ScoredGuess } from "./guessStats";
import { countryCodeOf, isCountryId, isLandmarkId } from "./guessTargets";

export const STREAK_TROPHY_DAYS = 7;
const BULLSEYES_IN_A_ROW = 3;
const BULLSEYE_COUNTRIES = 5;
/** A country counts as narrow up to a width of 5° as seen by the player. */
const NARROW_HALF_WIDTH_DEG = 2.5;

type Texts = typeof en.trophies;
/**
 * Keys of the table whose value is a plain string become `never` and drop out of the union, so
 * only the entries with nested texts are trophy ids.
 */
export type TrophyId = { [K in keyof Texts]: Texts[K] extends string ? never : K }[keyof Texts];

/** A glyph of the icon font. */
type TrophyIcon =
  | "bullseye"
  | "check-double"
  | "crosshairs"
  | "earth-africa"
  | "earth-americas"
  | "earth-asia"
  | "earth-europe"
  | "earth-oceania"
  | "fire"
  | "flag-checkered"
  | "globe"
  | "landmark"
  | "location-dot"
  | "medal";

/** Prepared once for all tests of an evaluation. */
interface TrophyContext {
  /** Sorted by time. */
  guesses: readonly ScoredGuess[];
  countryGuesses: readonly ScoredGuess[];
  /** Guesses of own pins and landmarks. */
  pinGuesses: readonly ScoredGuess[];
  /**
   * Countries guessed at least once, however large the miss.
   */
  countryCodes: ReadonlySet<string>;
  now: number;
}

export interface Trophy {
  id: TrophyId;
  icon: TrophyIcon;
  test: (context: TrophyContext) => boolean;
}

/**
 * As a `Record`, it doesn't compile until a new continent has an icon too.
 */
const CONTINENT_ICONS: Record<Continent, TrophyIcon> = {
  northAmerica: "earth-americas",
  southAmerica: "earth-americas",
  europe: "earth-europe",
  africa: "earth-africa",
  asia: "earth-asia",
  oceania: "earth-oceania",
};

function contextOf(allGuesses: readonly ScoredGuess[], now: number): TrophyContext {
  // Sorts a copy, since the caller's array is read-only. The runs of bullseyes depend on this
  // order, and the filtered lists below inherit it.
  const guesses = [...allGuesses].sort((a, b) => a.timestamp - b.timestamp);
  const countryGuesses = guesses.filter(({ pinId }) => isCountryId(pinId));
  // `flatMap` drops the empty array, so an id without a country code adds nothing to the set.
  const codes = countryGuesses.flatMap(({ pinId }) => countryCodeOf(pinId) ?? []);
  return {
    guesses,
    countryGuesses,
    pinGuesses: guesses.filter(({ pinId }) => !isCountryId(pinId)),
    countryCodes: new Set(codes),
    now,
  };
}

function isBullseye({ errorDegrees, arcHalfWidthDeg }: ScoredGuess): boolean {
  return getBucket(errorDegrees, arcHalfWidthDeg) === "hit";
}

/**
 * Longest run anywhere in the history, not just at its end. Hit, miss, hit, hit, hit counts 1, 0,
 * 1, 2, 3 and returns 3; without guesses it is 0.
 */
function longestBullseyeRun(guesses: readonly ScoredGuess[]): number {
  let longest = 0;
  let run = 0;
  for (const guess of guesses) {
    run = isBullseye(guess) ? run + 1 : 0;
    longest = Math.max(longest, run);
  }
  return longest;
}

/**
 * The list must not be empty, since `every` is true for an empty one.
 */
function hasGuessedAll(codes: readonly string[], { countryCodes }: TrophyContext): boolean {
  return codes.every((code) => countryCodes.has(code));
}

function hasGuessedIn(continent: Continent, { countryCodes }: TrophyContext): boolean {
  return [...countryCodes].some((code) => continentOf(code) === continent);
}

/**
 * "sweep" and "northAmerica" give "sweepNorthAmerica". The cast is needed because the string
 * methods return a plain `string`; it lets the compiler check the ids against `TrophyId` in the
 * list below.
 */
function continentTrophyId(prefix: "continent" | "sweep", continent: Continent) {
  const name = continent.charAt(0).toUpperCase() + continent.slice(1);
  return `${prefix}${name}` as `${typeof prefix}${Capitalize<Continent>}`;
}

/** In display order. */
export const TROPHIES: readonly Trophy[] = [
  {
    id: "firstPin",
    icon: "location-dot",
    test: ({ pinGuesses }) => pinGuesses.some(({ pinId }) => !isLandmarkId(pinId)),
  },
  {
    id: "firstLandmark",
    icon: "landmark",
    test: ({ pinGuesses }) => pinGuesses.some(({ pinId }) => isLandmarkId(pinId)),
  },
  {
    id: "firstCountry",
    icon: "earth-americas",
    test: ({ countryGuesses }) => countryGuesses.length > 0,
  },
  {
    id: "streak7",
    icon: "fire",
    test: ({ guesses, now }) => currentStreak(guesses, now) >= STREAK_TROPHY_DAYS,
  },
  { id: "bullseye", icon: "bullseye", test: ({ guesses }) => guesses.some(isBullseye) },
  {
    id: "fiveCountries",
    icon: "medal",
    // The set counts a country once, so five bullseyes on France are one country.
    test: ({ countryGuesses }) =>
      new Set(countryGuesses.filter(isBullseye).map(({ pinId }) => pinId)).size >=
      BULLSEYE_COUNTRIES,
  },
  {
    id: "precision",
    icon: "crosshairs",
    // A guess without a stored width counts as infinitely wide and can't qualify. The limit itself
    // is excluded: a half width of 2.4° passes, 2.5° doesn't.
    test: ({ countryGuesses }) =>
      countryGuesses.some(
        (guess) => (guess.arcHalfWidthDeg ?? Infinity) < NARROW_HALF_WIDTH_DEG && isBullseye(guess),
      ),
  },
  {
    id: "streak3",
    icon: "fire",
    // Guesses of pins, landmarks and countries count in the same run.
    test: ({ guesses }) => longestBullseyeRun(guesses) >= BULLSEYES_IN_A_ROW,
  },
  ...CONTINENTS.map((continent) => ({
    id: continentTrophyId("continent", continent),
    icon: CONTINENT_ICONS[continent],
    test: (context: TrophyContext) => hasGuessedIn(continent, context),
  })),
  {
    id: "regionCentralAmerica",
    icon: "earth-americas",
    test: ({ countryCodes }) =>
      codesInSubregion("centralAmerica").some((code) => countryCodes.has(code)),
  },
  {
    id: "globeTrotter",
    icon: "globe",
    test: (context) => CONTINENTS.every((continent) => hasGuessedIn(continent, context)),
  },
  ...CONTINENTS.map((continent) => ({
    id: continentTrophyId("sweep", continent),
    icon: "check-double" as const,
    test: (context: TrophyContext) => hasGuessedAll(codesInContinent(continent), context),
  })),
  {
    id: "allCountries",
    icon: "flag-checkered",
    test: (context) => hasGuessedAll(allCountryCodes(), context),
  },
];

/**
 * Accepts any string, so callers must handle `undefined` for an id that isn't in the list.
 */
export function getTrophyById(id: string): Trophy | undefined {
  return TROPHIES.find((trophy) => trophy.id === id);
}

/** The ids of all trophies that the guesses earn, including those earned before. */
export function evaluateTrophies(
  guesses: readonly ScoredGuess[],
  now: number = Date.now(),
): TrophyId[] {
  // Built once, so the sorting isn't repeated for each trophy.
  const context = contextOf(guesses, now);
  return TROPHIES.filter(({ test }) => test(context)).map(({ id }) => id);
}
