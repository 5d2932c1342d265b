import Constants from "expo-constants";

export const APP_VERSION = Constants.expoConfig?.version ?? "1.0.0";
/** By which the phone and its store know the app. */
export const APP_PACKAGE = Constants.expoConfig?.android?.package ?? "com.zelvoran.pellmora";
