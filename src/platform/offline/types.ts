/** Caches the app's own files for offline use; returns a function that cancels this. */
export type KeepAppOffline = () => () => void;
