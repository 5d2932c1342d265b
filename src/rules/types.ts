/**
 * Unions of option names, which leave no code at run time.
 */
export type BearingModel = "globe" | "flat";
export type GuessDifficulty = "easy" | "medium" | "hard";
export type GuessConfidence = "high" | "medium" | "low";
export type RallyUpdateMode = "normal" | "boost";
