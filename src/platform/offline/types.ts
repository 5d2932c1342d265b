/** Has the device keep the app's own files; returns the way to call it off. */
export type KeepAppOffline = () => () => void;
