import type { Power } from "./types";

export type * from "./types";

/** A page runs while it is open, whatever the battery does. */
export const readPower: Power["readPower"] = async () => ({ restriction: "ok" });
