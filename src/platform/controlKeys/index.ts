import type { AnswerControlKeys } from "./types";

/** A phone does so by itself. */
export const answerControlKeys: AnswerControlKeys = () => () => {};
