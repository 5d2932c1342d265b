import { useWindowDimensions, type ViewStyle } from "react-native";
import { isLowWindow } from "./lowWindow";

interface Column extends ViewStyle {
  maxWidth?: number;
}

const CENTERED: Column = { width: "100%", maxWidth: 840, alignSelf: "center" };
const WHOLE_WIDTH: Column = {};

/**
 * Style of lists, settings and their headers: a column in the middle of large windows. Landscape
 * phones can be wider than the column; there they take the whole width.
 */
export function useColumn(): Column {
  return isLowWindow(useWindowDimensions()) ? WHOLE_WIDTH : CENTERED;
}
