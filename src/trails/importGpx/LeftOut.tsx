/*
 * Turns the two counts of unusable elements into a note with up to two lines, points first.
 */
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import type { GpxLeftOut } from "@/trails/gpx/types";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { Text } from "@/ui/text/Text";

/** Tells how many elements of the file are unusable, and why. */
export function LeftOut({ points, paths }: GpxLeftOut) {
  const t = useT();
  const colors = useM3Colors();
  // A count of zero adds no line: 3 points and 0 paths give one line, about the points.
  const lines = [
    ...(points > 0 ? [t("gpxImport.leftOutPoints", { count: points })] : []),
    ...(paths > 0 ? [t("gpxImport.leftOutPaths", { count: paths })] : []),
  ];
  // Without this, a complete file would leave an empty text in the list's footer.
  if (lines.length === 0) return null;
  return <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>{lines.join("\n")}</Text>;
}

const styles = StyleSheet.create({
  text: {
    paddingHorizontal: SETTINGS_GUTTER,
    fontFamily: Fonts.regular,
    fontSize: 13,
    lineHeight: 18,
  },
});
