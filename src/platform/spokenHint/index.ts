/*
 * React Native takes the hint as a property of its own.
 */
import type { HintProps } from "./types";

export const hintProps: HintProps = (accessibilityHint) => ({ accessibilityHint });
