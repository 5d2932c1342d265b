/** The safe-area frame stays empty in browsers. */
export { useWindowDimensions as useRootViewSize } from "react-native";
