import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { SEARCH_SHEET_HEADER_HEIGHT } from "@/search/layout";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

/** The title of the sheet. The children fill the rest of the row. */
export function SearchSheetHeader({ title, children }: { title: string; children?: ReactNode }) {
  const colors = useM3Colors();
  return (
    <View style={styles.row}>
      <Text
        role="heading"
        // Screen readers announce the result while the field keeps the focus.
        aria-live="polite"
        numberOfLines={1}
        style={[styles.title, { color: colors.onSurface }]}
      >
        {title}
      </Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    height: SEARCH_SHEET_HEADER_HEIGHT,
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    paddingHorizontal: 24,
  },
  title: { flexShrink: 1, fontFamily: Fonts.semiBold, fontSize: 20, lineHeight: 28 },
});
