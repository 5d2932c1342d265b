import { type Insets, Platform, View } from "react-native";

/**
 * What `hitSlop` does on a phone, for browsers, which don't know it: a clear view around a control
 * takes the touches that fall just beside it. Drawn inside the control, below its content.
 */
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
