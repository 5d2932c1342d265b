import type { KeepAppOffline } from "./types";

/** An installed app has its files with it. */
export const keepAppOffline: KeepAppOffline = () => () => {};
