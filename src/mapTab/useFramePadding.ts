import { useMemo } from "react";
import { useWindowDimensions } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { MAP_RAIL_EDGE_RESERVE, MAP_TOP_CONTROL_INSET } from "@/map/rail/metrics";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { FAB_CLEARANCE } from "@/ui/fab/fabLayout";
import { useTabBarClearance } from "@/ui/layout/useTabBarClearance";

const VERTICAL_MARGIN = 16;
/** Width of the controls and half a pin. */
const SIDE_MARGIN = MAP_RAIL_EDGE_RESERVE + 15;
/** Leaves room between the margins on low windows. */
const MOST_OF_HEIGHT = 0.3;

/** Keeps content clear of the controls; the same above and below, so that it is centred. */
export function useFramePadding() {
  const { top, bottom } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const aboveTabs = useTabBarClearance();
  const above = top + MAP_TOP_CONTROL_INSET + 2 * PILL_COLLAPSED_SIZE;
  const wanted = Math.max(above, aboveTabs, bottom + FAB_CLEARANCE) + VERTICAL_MARGIN;
  const vertical = Math.min(wanted, height * MOST_OF_HEIGHT);
  return useMemo(
    () => ({ top: vertical, bottom: vertical, left: SIDE_MARGIN, right: SIDE_MARGIN }),
    [vertical],
  );
}
