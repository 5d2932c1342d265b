import { formatOneDecimal, formatWhole } from "@/geo/format";

/** Difficulty and terrain come in half steps. */
export const ratingText = (rating: number): string =>
  Number.isInteger(rating) ? formatWhole(rating) : formatOneDecimal(rating);
