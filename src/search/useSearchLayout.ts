import { useMemo } from "react";
import { useWindowDimensions } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { MAP_RAIL_EDGE_RESERVE } from "@/map/rail/metrics";
import { IS_RTL } from "@/i18n/direction";
import { BAR_SIDE, BELOW_BAR, searchLayout, STRIP_SHADOW_PAD } from "./layout";

export function useSearchLayout(stripHeight: number) {
  const { width, height } = useWindowDimensions();
  const { top, bottom, left, right } = useSafeAreaInsets();
  return useMemo(() => {
    const layout = searchLayout({ width, height, top, bottom, stripHeight });
    const [startInset, endInset] = IS_RTL ? [right, left] : [left, right];
    const start = BAR_SIDE + startInset;
    const besideRail = MAP_RAIL_EDGE_RESERVE + 8 + endInset;
    return {
      layout,
      width,
      bottomInset: bottom,
      sheetStart: start,
      /** Leaves the controls of the map their column. */
      bar:
        layout.columnWidth === null
          ? { start, end: besideRail }
          : { start, width: layout.columnWidth },
      /** Reaches to the edges, or to the buttons at the map's end. */
      strip: (isRailBusy: boolean) => ({
        top: layout.barBottom + BELOW_BAR - STRIP_SHADOW_PAD,
        start: startInset,
        end: isRailBusy ? besideRail : endInset,
      }),
    };
  }, [width, height, top, bottom, left, right, stripHeight]);
}
