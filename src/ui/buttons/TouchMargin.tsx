import { type Insets, Platform, View } from "react-native";

/** `hitSlop` for browsers: a transparent view inside a control that extends beyond its edges. */
export function TouchMargin({ size }: { size: Insets | number | undefined }) {
  if (Platform.OS !== "web" || size === undefined) return null;
  const margin =
    typeof size === "number" ? { top: size, right: size, bottom: size, left: size } : size;
  const { top = 0, right = 0, bottom = 0, left = 0 } = margin;
  return (
    <View
      aria-hidden
      style={{ position: "absolute", top: -top, right: -right, bottom: -bottom, left: -left }}
    />
  );
}
