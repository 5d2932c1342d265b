/*
 * Combines the window size, the insets and the height of the favourites into positions for the
 * search screen. The shared layout calculation decides between a full-width bar and a fixed
 * column, and the styles here add the side insets and the space for the rail. Callers get one
 * memoized object, which keeps its identity until one of the measurements changes.
 */
import { useMemo } from "react";
import { useWindowDimensions } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { MAP_RAIL_EDGE_RESERVE } from "@/map/rail/metrics";
import { useSideInsets } from "@/ui/layout/useSideInsets";
import { BAR_MARGIN, CONTROL_GAP, FAVORITE_STRIP_SHADOW_PAD, searchLayout } from "./layout";

/** Layout of the sheet and of the controls over the map. */
export function useSearchLayout(stripHeight: number) {
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const { start: startInset, end: endInset } = useSideInsets();
  return useMemo(() => {
    const layout = searchLayout({ width, height, top, bottom, stripHeight });
    const start = BAR_MARGIN + startInset;
    // Distance from the end edge that clears the rail. The bar uses it only without a fixed column
    // width, the favourites only while the rail has buttons.
    const besideRail = MAP_RAIL_EDGE_RESERVE + CONTROL_GAP + endInset;
    return {
      layout,
      width,
      bottomInset: bottom,
      sheetStart: start,
      barStyle:
        layout.columnWidth === null
          ? { start, end: besideRail }
          : { start, width: layout.columnWidth },
      /** The favourites make room for the buttons of the rail. */
      stripStyle: (hasRailButtons: boolean) => ({
        top: layout.barBottom + CONTROL_GAP - FAVORITE_STRIP_SHADOW_PAD,
        start: startInset,
        end: hasRailButtons ? besideRail : endInset,
      }),
    };
  }, [width, height, top, bottom, startInset, endInset, stripHeight]);
}
