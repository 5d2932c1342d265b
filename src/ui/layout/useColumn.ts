import { useWindowDimensions, type ViewStyle } from "react-native";
import { isLowWindow } from "./lowWindow";

interface Column extends ViewStyle {
  maxWidth?: number;
}

const CENTERED: Column = { width: "100%", maxWidth: 840, alignSelf: "center" };
const WHOLE_WIDTH: Column = {};

/**
 * Style that keeps lists, settings and their headers from growing too wide: at most 840 px, in the
 * middle of the window. Phones in landscape still use their whole width.
 */
export function useColumn(): Column {
  return isLowWindow(useWindowDimensions()) ? WHOLE_WIDTH : CENTERED;
}
