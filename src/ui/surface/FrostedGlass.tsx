import type { ReactNode } from "react";
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { frostedTint } from "@/theme/transforms";

interface Props {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** For panels inside a modal; they look the same. */
  insideModal?: boolean;
}

/** Translucent panel behind floating controls. */
export function FrostedGlass({ children, style }: Props) {
  const colors = useM3Colors();
  return (
    <View style={[styles.panel, { backgroundColor: frostedTint(colors) }, style]}>{children}</View>
  );
}

const styles = StyleSheet.create({ panel: { overflow: "hidden" } });
