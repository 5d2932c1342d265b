import { Platform } from "react-native";

const IS_BROWSER = Platform.OS === "web";
const POLITE = { "aria-live": "polite" } as const;

/**
 * Makes a view with changing texts a live region, in browsers only. Android would read the whole view
 * at each change in it, also when a distance counts down or a spinner turns, and leave out its buttons.
 */
export const LIVE_VIEW = IS_BROWSER ? POLITE : {};

/**
 * Makes a dialog, or a single text or button in a view with `LIVE_VIEW`, a live region on phones only. Browsers announce
 * dialogs by their role.
 */
export const LIVE_PART = IS_BROWSER ? {} : POLITE;
