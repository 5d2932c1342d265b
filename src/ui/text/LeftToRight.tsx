import { Platform, View, type ViewProps } from "react-native";

/** A browser takes the direction as an attribute, a phone as a style. */
const directed = (dir: "ltr" | "rtl") =>
  Platform.OS === "web" ? { attribute: { dir }, style: null } : { style: { direction: dir } };

const FROM_LEFT = directed("ltr");
const FROM_RIGHT = directed("rtl");

/** Lays its children out from left to right in every language. */
export function LeftToRight({ style, ...props }: ViewProps) {
  return <View {...FROM_LEFT.attribute} {...props} style={[FROM_LEFT.style, style]} />;
}

/** The other way round, within what is laid out from left to right in every language. */
export function RightToLeft({ style, ...props }: ViewProps) {
  return <View {...FROM_RIGHT.attribute} {...props} style={[FROM_RIGHT.style, style]} />;
}
