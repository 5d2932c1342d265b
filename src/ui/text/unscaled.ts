import { Platform, type TextStyle } from "react-native";

/** `allowFontScaling={false}` for browsers, where react-native-web ignores it. */
export const UNSCALED =
  Platform.OS === "web" ? ({ textSizeAdjust: "none" } as TextStyle) : undefined;
