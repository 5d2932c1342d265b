import { Platform } from "react-native";

/** Gives a moving view its own layer in browsers, so that it isn't repainted every frame. */
export const OWN_LAYER = Platform.OS === "web" ? ({ willChange: "transform" } as object) : null;

/** Gives a fading view its own layer in browsers, so that it isn't repainted every frame. */
export const OWN_FADING_LAYER =
  Platform.OS === "web" ? ({ willChange: "opacity" } as object) : null;
