import type { AnswerControlKeys } from "./types";

/** Phones handle these keys natively. */
export const startControlKeys: AnswerControlKeys = () => () => {};
