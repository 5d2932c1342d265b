import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { trailLengthM } from "@/geo/trail/trailPath";
import type { LatLng } from "@/geo/types";
import { useT } from "@/i18n";
import { MAP_RAIL_EDGE_RESERVE, MAP_TOP_CONTROL_INSET, RAIL_GAP } from "@/map/rail/metrics";
import { useUnits } from "@/ui/useUnits";
import { ReadoutChip } from "./ReadoutChip";

interface Props {
  trailPoints: readonly LatLng[] | null;
  /** From the user to the crosshair, where that is worth telling. */
  driftM: number | null;
}

/** How long the drawn trail is, or how far from the user the crosshair stands. */
export function PickerReadout({ trailPoints, driftM }: Props) {
  const t = useT();
  const { top } = useSafeAreaInsets();
  const units = useUnits();
  // A press shows the other form, as long as the map is picked on.
  const [isFlipped, setFlipped] = useState(false);
  const hint = {
    accessibilityHint: t("pickLocation.distanceToggleHint"),
    onPress: () => setFlipped(!isFlipped),
  };

  if (!trailPoints && driftM === null) return null;
  const distanceM = trailPoints ? trailLengthM(trailPoints) : (driftM ?? 0);
  const distance = units.distance(distanceM, units.precise !== isFlipped);
  return (
    <View style={[styles.place, { top: top + MAP_TOP_CONTROL_INSET }]}>
      {trailPoints ? (
        <ReadoutChip
          {...hint}
          icon="route"
          label={distance}
          accessibilityLabel={t("a11y.pickLocation.trailLength", { distance })}
        />
      ) : (
        <ReadoutChip
          {...hint}
          icon="ruler-combined"
          label={t("pickLocation.distanceFromYou", { distance })}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  place: {
    position: "absolute",
    start: 16,
    end: MAP_RAIL_EDGE_RESERVE + RAIL_GAP,
    flexDirection: "row",
    pointerEvents: "box-none",
  },
});
