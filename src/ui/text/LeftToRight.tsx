import { Platform, View, type ViewProps } from "react-native";

/** Browsers need the `dir` attribute, phones the `direction` style. */
const directed = (dir: "ltr" | "rtl") =>
  Platform.OS === "web" ? { attribute: { dir }, style: null } : { style: { direction: dir } };

const FROM_LEFT = directed("ltr");
const FROM_RIGHT = directed("rtl");

/** Lays its children out from left to right in every language. */
export function LeftToRight({ style, ...props }: ViewProps) {
  return <View {...FROM_LEFT.attribute} {...props} style={[FROM_LEFT.style, style]} />;
}

/** Lays its children out from right to left in every language. */
export function RightToLeft({ style, ...props }: ViewProps) {
  return <View {...FROM_RIGHT.attribute} {...props} style={[FROM_RIGHT.style, style]} />;
}
