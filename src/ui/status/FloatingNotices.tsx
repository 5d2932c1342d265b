import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";

/** Draws notices over the content that follows, so that it doesn't move when they come and go. */
export function FloatingNotices({ children }: { children: ReactNode }) {
  return (
    <View style={styles.anchor}>
      <View style={styles.notices}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Above views that lie over their own surroundings.
  anchor: { height: 0, zIndex: 2, pointerEvents: "box-none" },
  notices: { position: "absolute", top: 0, start: 0, end: 0, pointerEvents: "box-none" },
});
