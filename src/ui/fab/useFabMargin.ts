import { useWindowDimensions } from "react-native";
import { useAppStore } from "@/store/appStore";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { FAB_SIZE } from "./fabLayout";

/** Side margins of a list in landscape, where the floating button would cover its first rows. */
export function useFabMargin(): { marginLeft: number; marginRight: number } {
  const side = useAppStore((state) => state.fabSide);
  const margin = isLowWindow(useWindowDimensions()) ? FAB_SIZE : 0;
  return side === "left"
    ? { marginLeft: margin, marginRight: 0 }
    : { marginLeft: 0, marginRight: margin };
}
