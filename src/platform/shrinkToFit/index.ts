import type { ShrinkToFit } from "./types";

/** A phone's text does so by itself (`adjustsFontSizeToFit`). */
export const shrinkToFit: ShrinkToFit = () => {};
