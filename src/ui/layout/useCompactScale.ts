/*
 * Applies `compactScale` to the current window height, following changes of the window's size.
 */
import { useWindowDimensions } from "react-native";
import { compactScale } from "./compactScale";

export function useCompactScale(referenceHeight?: number, floor?: number): number {
  return compactScale(useWindowDimensions().height, referenceHeight, floor);
}
