import { Platform } from "react-native";

/** A browser keeps the drawing of what moves as a whole, instead of making it anew for every frame. */
export const OWN_LAYER = Platform.OS === "web" ? ({ willChange: "transform" } as object) : null;
