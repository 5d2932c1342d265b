/*
 * Lays out the approach simulator and the GPS debug panel over the navigate screen. Normally they
 * stand below each other, in a low window side by side. The layer and the panel frames use
 * `box-none`, so touches beside the panels reach what lies beneath.
 */
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { MAP_RAIL_EDGE_RESERVE } from "@/map/rail/metrics";
import type { Guidance } from "@/navigate/guidance/guidance";
import { useAppStore } from "@/store/appStore";
import { LOW_WINDOW_PX } from "@/ui/layout/lowWindow";
import { ApproachPanel } from "./ApproachPanel";
import { GpsDebugPanel } from "./GpsDebugPanel";

export interface DeveloperPanelsProps {
  guidance: Guidance;
  isOnMap: boolean;
  /** The map rail is shown at the side. */
  hasRail: boolean;
}

/** Top of the debug panel, below the target's name; lower with the heading strip. */
const DEBUG_TOP = 170;
const DEBUG_TOP_WITH_STRIP = 258;

export function DeveloperPanels({ guidance, isOnMap, hasRail }: DeveloperPanelsProps) {
  // The simulator is left out on the map, even if its setting is on.
  const simulates = useAppStore((state) => state.devApproachSim) && !isOnMap;
  const showsDebug = useAppStore((state) => state.devShowGpsDebug);
  const hasStrip = useAppStore((state) => state.showCompass);
  // In a low window the panels stand on both sides of the arrow.
  const isLow = useWindowDimensions().height < LOW_WINDOW_PX;
  // Becomes the least height of the first frame, which pushes the debug panel down: with the
  // heading strip it starts at least 258 below the layer's top.
  const debugTop = isLow ? 0 : hasStrip ? DEBUG_TOP_WITH_STRIP : DEBUG_TOP;
  // In a normal window the first frame is rendered even when empty, since it keeps that space
  // free. In a low window it would only take up a side.
  return (
    <View style={[styles.layer, isLow && styles.row]}>
      {(simulates || !isLow) && (
        <View
          style={[
            styles.panel,
            { minHeight: debugTop },
            isLow ? styles.side : hasRail && styles.besideRail,
          ]}
        >
          {simulates && <ApproachPanel guidance={guidance} />}
        </View>
      )}
      {showsDebug && (
        <View style={[styles.panel, isLow && styles.side]}>
          <GpsDebugPanel guidance={guidance} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: "absolute", top: 8, start: 0, end: 0, pointerEvents: "box-none" },
  row: { flexDirection: "row", justifyContent: "space-between", alignItems: "flex-start" },
  panel: { paddingBottom: 8, pointerEvents: "box-none" },
  side: { width: "38%" },
  besideRail: { paddingEnd: MAP_RAIL_EDGE_RESERVE },
});
