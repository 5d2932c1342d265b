import { type ReactNode, useState } from "react";
import { StyleSheet, View } from "react-native";

/** Draws its content at full size where there is room, else as much smaller as it takes. */
export function FittedIllustration({ children }: { children: ReactNode }) {
  const [roomPx, setRoomPx] = useState<number | null>(null);
  const [neededPx, setNeededPx] = useState<number | null>(null);
  const isMeasured = roomPx !== null && neededPx !== null;
  const scale = isMeasured ? Math.min(1, roomPx / neededPx) : 1;
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      onLayout={({ nativeEvent }) => setRoomPx(nativeEvent.layout.height)}
      style={styles.room}
    >
      <View
        onLayout={({ nativeEvent }) => setNeededPx(nativeEvent.layout.height)}
        style={[styles.content, { opacity: isMeasured ? 1 : 0, transform: [{ scale }] }]}
      >
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  room: { flex: 1, minHeight: 0, alignItems: "center", justifyContent: "flex-end" },
  content: { transformOrigin: "bottom" },
});
