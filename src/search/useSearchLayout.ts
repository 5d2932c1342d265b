import { useMemo } from "react";
import { useWindowDimensions } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { MAP_RAIL_EDGE_RESERVE } from "@/map/rail/metrics";
import { IS_RTL } from "@/i18n/direction";
import { BAR_SIDE, searchLayout } from "./layout";

export function useSearchLayout() {
  const { width, height } = useWindowDimensions();
  const { top, bottom, left, right } = useSafeAreaInsets();
  return useMemo(() => {
    const layout = searchLayout({ width, height, top, bottom });
    const [startInset, endInset] = IS_RTL ? [right, left] : [left, right];
    const start = BAR_SIDE + startInset;
    return {
      layout,
      width,
      bottomInset: bottom,
      sheetStart: start,
      /** Leaves the controls of the map their column. */
      bar:
        layout.columnWidth === null
          ? { start, end: MAP_RAIL_EDGE_RESERVE + 8 + endInset }
          : { start, width: layout.columnWidth },
    };
  }, [width, height, top, bottom, left, right]);
}
