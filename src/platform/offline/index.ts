import type { KeepAppOffline } from "./types";

/** Installed apps contain their own files. */
export const keepAppOffline: KeepAppOffline = () => () => {};
