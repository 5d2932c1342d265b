import type { StartControls } from "./types";

/** Phones handle these keys and presses natively. */
export const startControls: StartControls = () => () => {};
