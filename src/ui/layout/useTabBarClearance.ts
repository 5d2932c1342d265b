/*
 * Computes the tab bar's clearance from the live window height and bottom inset, following
 * rotation.
 */
import { useWindowDimensions } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { tabBarClearance } from "./tabMetrics";

export function useTabBarClearance(): number {
  const { height } = useWindowDimensions();
  return tabBarClearance(height, useSafeAreaInsets().bottom);
}
