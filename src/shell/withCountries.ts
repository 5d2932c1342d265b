import type { ComponentType } from "react";

/** Loads a screen of the game together with the table of countries. */
export const withCountries = (load: () => Promise<ComponentType>) => async () => {
  const { loadCountries } = await import("@/game/countries/catalogue");
  const [screen] = await Promise.all([load(), loadCountries()]);
  return screen;
};
