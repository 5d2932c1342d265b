import { StyleSheet, View } from "react-native";
import { useStore } from "zustand";
import type { TrailEnd } from "@/geo/trailProjection";
import { useAppStore } from "@/store/appStore";
import type { Guidance } from "@/navigate/guidance/guidance";
import { DestinationToggle } from "./DestinationToggle";
import { GuidanceModeToggle } from "./GuidanceModeToggle";

/** What the column takes from the end of the screen, with the room before it. */
export const CONTROLS_RESERVE = 77;

interface Props {
  guidance: Guidance;
  targetId: string;
  destination: TrailEnd;
}

/** How to use the trail: a column at the upper end of the screen. */
export function GuidanceControls({ guidance, targetId, destination }: Props) {
  const direct = useStore(guidance.state, (state) => state.direct);
  return (
    <View style={styles.column}>
      <GuidanceModeToggle
        value={direct ? "direct" : "route"}
        onChange={(mode) => guidance.setDirect(mode === "direct")}
      />
      <DestinationToggle
        value={destination}
        onToggle={() => {
          const other = destination === "start" ? "end" : "start";
          useAppStore.getState().setTrailNavDestination(targetId, other);
          guidance.update();
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { position: "absolute", top: 12, end: 21, gap: 12, pointerEvents: "box-none" },
});
