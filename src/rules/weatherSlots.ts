/** In display order. */
export const WEATHER_MODULE_IDS = ["wind", "barometer", "uv", "humidity", "daylight"] as const;
/**
 * Derived from the list, so a new id there also requires an entry in the table below.
 */
export type WeatherModuleId = (typeof WEATHER_MODULE_IDS)[number];

/**
 * `satisfies` checks that each module has an entry, while `as const` keeps the exact key strings
 * in the type.
 */
export const WEATHER_MODULE_META = {
  wind: {
    icon: "wind",
    titleKey: "weatherModules.wind.title",
    subtitleKey: "weatherModules.wind.subtitle",
  },
  barometer: {
    icon: "gauge-high",
    titleKey: "weatherModules.barometer.title",
    subtitleKey: "weatherModules.barometer.subtitle",
  },
  daylight: {
    icon: "sun",
    titleKey: "weatherModules.daylight.title",
    subtitleKey: "weatherModules.daylight.subtitle",
  },
  uv: {
    icon: "sun",
    titleKey: "weatherModules.uv.title",
    subtitleKey: "weatherModules.uv.subtitle",
  },
  humidity: {
    icon: "droplet",
    titleKey: "weatherModules.humidity.title",
    subtitleKey: "weatherModules.humidity.subtitle",
  },
} as const satisfies Record<
  WeatherModuleId,
  { icon: string; titleKey: string; subtitleKey: string }
>;

/**
 * The two defaults must differ, since both are used when nothing is stored.
 */
export const DEFAULT_WEATHER_SLOT_2: WeatherModuleId = "wind";
export const DEFAULT_WEATHER_SLOT_3: WeatherModuleId = "barometer";

interface WeatherSlots {
  weatherSlot2: WeatherModuleId;
  weatherSlot3: WeatherModuleId;
}

export function isWeatherModuleId(value: unknown): value is WeatherModuleId {
  return (WEATHER_MODULE_IDS as readonly unknown[]).includes(value);
}

/** Puts a module into a slot. If it is in the other slot, the two modules are swapped. */
export function assignWeatherSlot(
  slot: 2 | 3,
  id: WeatherModuleId,
  { weatherSlot2, weatherSlot3 }: WeatherSlots,
): WeatherSlots {
  // With wind and barometer in the slots, putting the barometer into slot 2 moves wind to slot 3.
  // A module that is in neither slot simply replaces the old one.
  return slot === 2
    ? { weatherSlot2: id, weatherSlot3: weatherSlot3 === id ? weatherSlot2 : weatherSlot3 }
    : { weatherSlot2: weatherSlot2 === id ? weatherSlot3 : weatherSlot2, weatherSlot3: id };
}

/** Replaces missing, unknown or equal stored values, so that the slots hold two different modules. */
export function sanitizeWeatherSlots(stored2: unknown, stored3: unknown): WeatherSlots {
  const weatherSlot2 = isWeatherModuleId(stored2) ? stored2 : DEFAULT_WEATHER_SLOT_2;
  const weatherSlot3 = isWeatherModuleId(stored3) ? stored3 : DEFAULT_WEATHER_SLOT_3;
  // Equal values can also come from a default: a stored barometer in slot 2 and nothing in slot 3
  // give the barometer twice.
  if (weatherSlot3 !== weatherSlot2) return { weatherSlot2, weatherSlot3 };
  // Slot 2 keeps its module, and slot 3 takes the first id that differs from it: two times "uv"
  // becomes "uv" and "wind", two times "wind" becomes "wind" and "barometer".
  const [first, second] = WEATHER_MODULE_IDS;
  return { weatherSlot2, weatherSlot3: weatherSlot2 === first ? second : first };
}
