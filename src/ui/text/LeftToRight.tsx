import { Platform, View, type ViewProps } from "react-native";

/** A browser takes the direction as an attribute, a phone as a style. */
const ATTRIBUTE = Platform.OS === "web" ? { dir: "ltr" } : {};
const STYLE = Platform.OS === "web" ? null : ({ direction: "ltr" } as const);

/** Lays its children out from left to right in every language. */
export function LeftToRight({ style, ...props }: ViewProps) {
  return <View {...ATTRIBUTE} {...props} style={[STYLE, style]} />;
}
