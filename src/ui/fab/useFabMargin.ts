import { useWindowDimensions } from "react-native";
import { isStart } from "@/i18n/direction";
import { useAppStore } from "@/store/appStore";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { FAB_SIZE } from "./fabLayout";

/** Side margins of a list in landscape, where the floating button would cover its first rows. */
export function useFabMargin(): { marginStart: number; marginEnd: number } {
  const side = useAppStore((state) => state.fabSide);
  const margin = isLowWindow(useWindowDimensions()) ? FAB_SIZE : 0;
  return isStart(side)
    ? { marginStart: margin, marginEnd: 0 }
    : { marginStart: 0, marginEnd: margin };
}
