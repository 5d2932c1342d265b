import type { PressWithSpace } from "./types";

/** A phone does so by itself. */
export const pressWithSpace: PressWithSpace = () => () => {};
