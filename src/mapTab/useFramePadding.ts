import { useMemo } from "react";
import { useWindowDimensions } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { MAP_RAIL_EDGE_RESERVE, MAP_TOP_CONTROL_INSET } from "@/map/rail/metrics";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { FAB_CLEARANCE } from "@/ui/fab/fabLayout";
import { useTabBarClearance } from "@/ui/layout/useTabBarClearance";

const VERTICAL_MARGIN = 16;
/** Width of the rail and half a pin. */
const SIDE_MARGIN = MAP_RAIL_EDGE_RESERVE + 15;
/** Maximum share of the height for each of the vertical margins, for low windows. */
const MAX_HEIGHT_SHARE = 0.3;

/** Padding that keeps the content clear of the controls; equal above and below to centre it. */
export function useFramePadding() {
  const { top, bottom } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const aboveTabs = useTabBarClearance();
  const above = top + MAP_TOP_CONTROL_INSET + 2 * PILL_COLLAPSED_SIZE;
  const wanted = Math.max(above, aboveTabs, bottom + FAB_CLEARANCE) + VERTICAL_MARGIN;
  const vertical = Math.min(wanted, height * MAX_HEIGHT_SHARE);
  return useMemo(
    () => ({ top: vertical, bottom: vertical, left: SIDE_MARGIN, right: SIDE_MARGIN }),
    [vertical],
  );
}
