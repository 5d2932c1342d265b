import type { Drag } from "./types";

/** Not needed on phones: the gesture system cancels other touches when a drag starts. */
export const swallowClick: Drag["swallowClick"] = () => {};

export const swallowTouch: Drag["swallowTouch"] = () => {};

export const holdScroll: Drag["holdScroll"] = () => () => {};

export const allowSelection: Drag["allowSelection"] = () => () => {};
