import { Platform } from "react-native";

/** Keeps browsers from scrolling a screen to a focused element outside of its visible part. */
export const NEVER_SCROLLED = Platform.OS === "web" ? ({ overflow: "clip" } as object) : null;
