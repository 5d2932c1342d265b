/*
 * Reads the app's version and package id from the Expo config, with fallbacks.
 */
import Constants from "expo-constants";

export const APP_VERSION = Constants.expoConfig?.version ?? "1.0.0";
/** Android package id. */
export const APP_PACKAGE = Constants.expoConfig?.android?.package ?? "com.zelvoran.pellmora";
