/*
 * Draws a small icon from two views and a letter. Apart from the width of the ticks, its measures
 * derive from `size`, so it keeps its proportions at other sizes.
 */
import { StyleSheet, View } from "react-native";
import { PELLMORA_RED } from "@/geo/brandColors";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

interface Props {
  size?: number;
  tickColor?: string;
  nColor?: string;
}

/** Miniature of the heading strip: the letter N between two ticks. */
export function HeadingStripIcon({ size = 20, tickColor, nColor }: Props) {
  // The N is red by day and takes the theme's primary color in night mode, unless `nColor` is
  // given.
  const { nightMode, outline, primary } = useM3Colors();
  // At the default size of 20, the ticks are 11 high, the N has font size 15 and the strip is 28
  // wide.
  const tick = [styles.tick, { height: size * 0.55, backgroundColor: tickColor ?? outline }];
  return (
    <View aria-hidden style={[styles.strip, { width: size * 1.4, height: size }]}>
      <View style={tick} />
      <Text
        allowFontScaling={false}
        style={[
          styles.north,
          { fontSize: size * 0.75, lineHeight: size },
          { color: nColor ?? (nightMode ? primary : PELLMORA_RED) },
        ]}
      >
        N
      </Text>
      <View style={tick} />
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { flexDirection: "row", alignItems: "center", justifyContent: "space-between" },
  tick: { width: 2 },
  north: { fontFamily: Fonts.bold, includeFontPadding: false },
});
