/*
 * Draws the bar at the top of a sheet, centred in a band. The band's height is the constant that
 * `decideSheetDrag` compares a touch's start with, so what looks like the handle is also what
 * drags a scrolled sheet.
 */
import { StyleSheet, View } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { HANDLE_AREA_HEIGHT } from "./sheetDrag";

export const SHEET_HANDLE_WIDTH = 32;
export const SHEET_HANDLE_HEIGHT = 4;
export const SHEET_HANDLE_OPACITY = 0.4;

/** Drag handle of a sheet. */
export function SheetHandle() {
  return (
    <View aria-hidden style={styles.band}>
      <HandleBar />
    </View>
  );
}

/**
 * The bar alone, with neither the band's height nor its `aria-hidden`.
 */
export function HandleBar() {
  const colors = useM3Colors();
  return <View style={[styles.bar, { backgroundColor: colors.onSurfaceVariant }]} />;
}

const styles = StyleSheet.create({
  band: { height: HANDLE_AREA_HEIGHT, alignItems: "center", justifyContent: "center" },
  bar: {
    width: SHEET_HANDLE_WIDTH,
    height: SHEET_HANDLE_HEIGHT,
    borderRadius: SHEET_HANDLE_HEIGHT / 2,
    opacity: SHEET_HANDLE_OPACITY,
  },
});
