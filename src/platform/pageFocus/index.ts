import type { FocusPage } from "./types";

/** Phones move the focus of the screen reader themselves. */
export const focusPage: FocusPage = () => () => {};
