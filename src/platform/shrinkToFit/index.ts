import type { ShrinkToFit } from "./types";

/** Phones do this natively (`adjustsFontSizeToFit`). */
export const shrinkToFit: ShrinkToFit = () => {};
