/**
 * English texts for choosing the weather cards of three slots. Slot 1 has a fixed card with its
 * own texts, while slots 2 and 3 take modules, which each have a title and subtitle. The swap hint
 * covers choosing a card that the other slot already shows.
 */
export const weatherModules = {
  title: "Weather Modules",
  fixedHeader: "Slot 1 card",
  fixedTitle: "Conditions & Outlook",
  fixedSubtitle:
    "The next twelve hours, and when the light goes. Always first, and not replaceable.",
  slot2Header: "Slot 2 card",
  slot3Header: "Slot 3 card",
  inSlot: "In slot {{slot}}",
  swapHint: "Choosing this swaps the two cards.",
  wind: {
    title: "Wind & Gusts",
    subtitle: "Speed, direction, gusts, and Beaufort scale rating",
  },
  barometer: {
    title: "Barometer",
    subtitle: "Sea-level pressure, its trend, and visibility",
  },
  daylight: {
    title: "Daylight & Astronomy",
    subtitle: "Sunset countdown, last light, and moon phase",
  },
  humidity: {
    subtitle: "Relative humidity, dew point, and the hours ahead",
    title: "Humidity",
  },
  uv: {
    subtitle: "Current index, risk band, and the hours ahead",
    title: "UV Index",
  },
};
