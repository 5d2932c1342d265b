/** Switches fixed when the app is built. */
export const DEV_TAB_ENABLED: boolean = false;
export const SCREENSHOT_MODE_ENABLED: boolean = false;
/** Marks a beta build beside the wordmark. */
export const IS_BETA: boolean = false;
