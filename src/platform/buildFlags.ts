/**
 * Developer features are on in development builds, and in others by a setting. Code that imports their
 * screens repeats the condition literally, so that the bundler can remove the import.
 */
const forDevelopers = (setting: string | undefined) => __DEV__ || setting === "1";

/** The developer tab and its screens. */
export const DEV_TAB_ENABLED = forDevelopers(process.env.EXPO_PUBLIC_DEV_TAB_ENABLED);
/** The section for store screenshots in the settings. */
export const SCREENSHOT_MODE_ENABLED = forDevelopers(
  process.env.EXPO_PUBLIC_SCREENSHOT_MODE_ENABLED,
);
/** Marks a beta build beside the wordmark. */
export const IS_BETA: boolean = false;
