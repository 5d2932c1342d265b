import { StyleSheet, View } from "react-native";

const SHARE_OF_ARROW = 0.18;

/** Replaces the arrow in dot mode. */
export function AimDot({ arrowSize, color }: { arrowSize: number; color: string }) {
  const size = arrowSize * SHARE_OF_ARROW;
  return (
    <View
      style={[
        styles.dot,
        {
          width: size,
          height: size,
          margin: -size / 2,
          borderRadius: size / 2,
          backgroundColor: color,
        },
      ]}
    />
  );
}

const styles = StyleSheet.create({ dot: { position: "absolute", top: "50%", left: "50%" } });
