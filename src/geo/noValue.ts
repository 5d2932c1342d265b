/** Shown where a number is missing or makes no sense. */
export const NO_VALUE = "—";
