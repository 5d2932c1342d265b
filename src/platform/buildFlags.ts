/**
 * What a build has beside what everybody needs; on where the app is served from its source. Where a
 * screen is loaded, its condition is spelt out again: only so is the screen's code left out.
 */
const forBuilders = (setting: string | undefined) => __DEV__ || setting === "1";

/** The tab of switches, simulated states and logs, and the screens behind it. */
export const DEV_TAB_ENABLED = forBuilders(process.env.EXPO_PUBLIC_DEV_TAB_ENABLED);
/** Staged scenes, each for one picture of the app. */
export const SCREENSHOT_MODE_ENABLED = forBuilders(process.env.EXPO_PUBLIC_SCREENSHOT_MODE_ENABLED);
/** Marks a beta build beside the wordmark. */
export const IS_BETA: boolean = false;
