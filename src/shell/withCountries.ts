import type { ComponentType } from "react";

/** The game's screens come together with the countries, which they read at once. */
export const withCountries = (load: () => Promise<ComponentType>) => async () => {
  const { loadCountries } = await import("@/game/countries/catalogue");
  const [screen] = await Promise.all([load(), loadCountries()]);
  return screen;
};
