import { Platform } from "react-native";

/**
 * What lies beside a screen, such as a scrim or the lower part of a sheet, is no place to scroll the
 * screen to: a browser would do so as soon as something there or behind it takes the focus.
 */
export const NEVER_SCROLLED = Platform.OS === "web" ? ({ overflow: "clip" } as object) : null;
