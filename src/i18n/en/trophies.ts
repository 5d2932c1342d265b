/**
 * English texts for the trophies: a few shared lines for the list, the earned date, the spoken
 * label and the toast, then one entry per trophy with its name and the criterion for earning it.
 * The words in double braces are filled in by name, so they must match the values that callers
 * pass; with earned 3 and total 20 the counter reads "3 of 20". The entry keys are identifiers and
 * their order carries no grouping: sweeps ask for every country of a continent, the continent
 * entries for just one. The two streaks count different things, bullseyes in a row and days in a
 * row.
 */
export const trophies = {
  title: "Trophies",
  counter: "{{earned}} of {{total}}",
  earnedOn: "Earned {{when}}",
  earnedA11y: "{{name}}, earned",
  earnedToast: "Trophy earned",
  firstCountry: {
    name: "First Draw",
    criterion: "Guess a random country",
  },
  fiveCountries: {
    name: "Five Flags",
    criterion: "Bullseye 5 different countries",
  },
  precision: {
    name: "Needle Threader",
    criterion: "Bullseye a country under 5° wide",
  },
  streak3: {
    name: "On a Roll",
    criterion: "Three bullseyes in a row",
  },
  firstPin: {
    name: "Close to Home",
    criterion: "Guess one of your own pins",
  },
  firstLandmark: {
    name: "Sightseer",
    criterion: "Guess a famous landmark",
  },
  bullseye: {
    name: "Bullseye",
    criterion: "Land your first bullseye",
  },
  continentNorthAmerica: {
    name: "Cross the Atlantic",
    criterion: "Guess a country in North America",
  },
  regionCentralAmerica: {
    name: "The Isthmus",
    criterion: "Guess a country in Central America",
  },
  globeTrotter: {
    name: "Globe Trotter",
    criterion: "Guess a country on every continent",
  },
  sweepNorthAmerica: {
    name: "North America Swept",
    criterion: "Guess every country in North America",
  },
  sweepSouthAmerica: {
    name: "South America Swept",
    criterion: "Guess every country in South America",
  },
  sweepEurope: {
    name: "Europe Swept",
    criterion: "Guess every country in Europe",
  },
  sweepAfrica: {
    name: "Africa Swept",
    criterion: "Guess every country in Africa",
  },
  sweepAsia: {
    name: "Asia Swept",
    criterion: "Guess every country in Asia",
  },
  sweepOceania: {
    name: "Oceania Swept",
    criterion: "Guess every country in Oceania",
  },
  continentSouthAmerica: {
    name: "Down South",
    criterion: "Guess a country in South America",
  },
  continentEurope: {
    name: "Old World",
    criterion: "Guess a country in Europe",
  },
  continentAfrica: {
    name: "Into Africa",
    criterion: "Guess a country in Africa",
  },
  continentAsia: {
    name: "Far East",
    criterion: "Guess a country in Asia",
  },
  continentOceania: {
    name: "Bottom of the Map",
    criterion: "Guess a country in Oceania",
  },
  allCountries: {
    name: "The Whole World",
    criterion: "Guess every country on Earth",
  },
  streak7: {
    name: "Seven Day Streak",
    criterion: "Play on seven days in a row",
  },
};
