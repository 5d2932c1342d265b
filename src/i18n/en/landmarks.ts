/**
 * Names and regions of landmarks, keyed by ids in lower case with hyphens for spaces. An id can't
 * be derived from the name in every case: `moai-ahu-tongariki` is named just "Moai", and
 * `chichen-itza` and `st-basils-cathedral` drop accents and punctuation. A name can therefore be
 * reworded or translated while its key stays the same. The region isn't always a city with its
 * country: Mount Fuji has an island and Chichén Itzá a state.
 */
export const landmarks = {
  "eiffel-tower": {
    name: "Eiffel Tower",
    region: "Paris, France",
  },
  "statue-of-liberty": {
    name: "Statue of Liberty",
    region: "New York, USA",
  },
  colosseum: {
    name: "Colosseum",
    region: "Rome, Italy",
  },
  "leaning-tower-of-pisa": {
    name: "Leaning Tower of Pisa",
    region: "Pisa, Italy",
  },
  "big-ben": {
    name: "Big Ben",
    region: "London, UK",
  },
  "taj-mahal": {
    name: "Taj Mahal",
    region: "Agra, India",
  },
  "great-pyramid-of-giza": {
    name: "Great Pyramid of Giza",
    region: "Giza, Egypt",
  },
  "christ-the-redeemer": {
    name: "Christ the Redeemer",
    region: "Rio de Janeiro, Brazil",
  },
  "sydney-opera-house": {
    name: "Sydney Opera House",
    region: "Sydney, Australia",
  },
  "mount-fuji": {
    name: "Mount Fuji",
    region: "Honshu, Japan",
  },
  "machu-picchu": {
    name: "Machu Picchu",
    region: "Cusco, Peru",
  },
  "burj-khalifa": {
    name: "Burj Khalifa",
    region: "Dubai, UAE",
  },
  "golden-gate-bridge": {
    name: "Golden Gate Bridge",
    region: "San Francisco, USA",
  },
  "cn-tower": {
    name: "CN Tower",
    region: "Toronto, Canada",
  },
  "st-basils-cathedral": {
    name: "St. Basil's Cathedral",
    region: "Moscow, Russia",
  },
  "petronas-towers": {
    name: "Petronas Towers",
    region: "Kuala Lumpur, Malaysia",
  },
  "chichen-itza": {
    name: "Chichén Itzá",
    region: "Yucatán, Mexico",
  },
  "moai-ahu-tongariki": {
    name: "Moai",
    region: "Easter Island, Chile",
  },
  acropolis: {
    name: "Acropolis",
    region: "Athens, Greece",
  },
};
