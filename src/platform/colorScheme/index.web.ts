/*
 * Derives the scheme from one media query, so the answer is "dark" or "light" and never null.
 */
import type { ColorScheme } from "./types";

const prefersDark = () => matchMedia("(prefers-color-scheme: dark)");

export const getColorScheme: ColorScheme["getColorScheme"] = () =>
  prefersDark().matches ? "dark" : "light";

export const onColorSchemeChange: ColorScheme["onColorSchemeChange"] = (listener) => {
  // Each `matchMedia` call returns a new object, so adding and removing must share this one.
  const query = prefersDark();
  query.addEventListener("change", listener);
  return () => query.removeEventListener("change", listener);
};

/** Browsers don't offer the system's dynamic colours. */
export const readSystemPalettes: ColorScheme["readSystemPalettes"] = () => null;
