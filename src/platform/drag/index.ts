import type { Drag } from "./types";

/** The phone's gesture system takes the touch from whatever held it before the drag. */
export const swallowClick: Drag["swallowClick"] = () => {};

export const holdScroll: Drag["holdScroll"] = () => () => {};
