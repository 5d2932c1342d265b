/*
 * Lays out items in a wrapping row and draws a bullet in the gap between two items that share a
 * line. The row and its items report their widths through onLayout, staysWithNext works out from
 * these where the lines break, and the next render draws the bullets to match.
 */
import { Children, type ReactNode, useState } from "react";
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { staysWithNext } from "./lineBreaks";

interface Props {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A row of items separated by bullets, without a bullet at a line break. */
export function BulletedLine({ children, style }: Props) {
  const colors = useM3Colors();
  const [room, setRoom] = useState(0);
  // Widths by index. An unmeasured item counts as infinitely wide, so it has no bullet on either
  // side until its layout is known.
  const [measured, setMeasured] = useState<Readonly<Record<number, number>>>({});
  const parts = Children.toArray(children);
  const stays = staysWithNext(
    parts.map((_, index) => measured[index] ?? Infinity),
    room,
    GAP,
  );
  return (
    <View
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}
      style={[styles.line, style]}
    >
      {parts.map((part, index) => (
        <View
          // oxlint-disable-next-line react/no-array-index-key -- a place on the line
          key={index}
          onLayout={({ nativeEvent: { layout } }) =>
            setMeasured((all) => ({ ...all, [index]: layout.width }))
          }
          style={styles.part}
        >
          {part}
          {stays[index] && (
            <View style={styles.gap}>
              <View style={[styles.bullet, { backgroundColor: colors.outline }]} />
            </View>
          )}
        </View>
      ))}
    </View>
  );
}

/**
 * The column gap, the line break sum and the bullet's box share this value and must agree. The box
 * is positioned absolutely, so a bullet doesn't alter the item width it depends on.
 */
const GAP = 20;

const styles = StyleSheet.create({
  line: {
    width: "100%",
    flexDirection: "row",
    flexWrap: "wrap",
    alignItems: "center",
    columnGap: GAP,
  },
  part: { maxWidth: "100%", flexDirection: "row", alignItems: "center", gap: 8 },
  gap: {
    position: "absolute",
    end: -GAP,
    width: GAP,
    top: 0,
    bottom: 0,
    alignItems: "center",
    justifyContent: "center",
  },
  bullet: { width: 4, height: 4, borderRadius: 2 },
});
