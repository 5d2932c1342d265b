/*
 * Measures the window and what covers its edges, and picks one of the two dial fits by whether the
 * window is low. Both results come in one form.
 */
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { DIAL_REACH } from "@/compass/dial/geometry";
import { useRootViewSize } from "@/platform/rootViewSize";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { useTabBarClearance } from "@/ui/layout/useTabBarClearance";
import { useWeatherEnabled } from "@/weather/useWeather";
import { type DialFit, fitDialInColumn, fitDialInCorner } from "./dialFit";

interface DialRoom extends DialFit {
  /** The dial stands beside everything else. */
  isAside: boolean;
  tabBarClearance: number;
}

export function useDialRoom(): DialRoom {
  const { width, height } = useRootViewSize();
  const { top, bottom } = useSafeAreaInsets();
  const tabBarClearance = useTabBarClearance();
  const hasWeather = useWeatherEnabled();
  const room = { width, height, top, bottom, tabBarClearance, hasWeather };
  if (!isLowWindow({ width, height })) {
    return { isAside: false, tabBarClearance, ...fitDialInColumn(room) };
  }
  // The corner fit returns a radius in screen units, so it is divided by the unscaled reach.
  // MIN_SCALE doesn't apply here.
  const compassScale = fitDialInCorner(room) / DIAL_REACH;
  // CompassLayout reads neither the padding nor the tightness while the dial stands aside.
  return { isAside: true, tabBarClearance, compassScale, bottomPadding: 0, isTight: true };
}
