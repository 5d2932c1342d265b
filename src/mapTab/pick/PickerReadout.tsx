import { useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { trailLengthM } from "@/geo/trail/trailPath";
import type { LatLng } from "@/geo/types";
import { useT } from "@/i18n";
import { MAP_RAIL_EDGE_RESERVE, MAP_TOP_CONTROL_INSET, RAIL_GAP } from "@/map/rail/metrics";
import { LOW_WINDOW_PX } from "@/ui/layout/lowWindow";
import { useSideInsets } from "@/ui/layout/useSideInsets";
import { useUnits } from "@/ui/useUnits";
import { ReadoutChip } from "./ReadoutChip";

interface Props {
  trailPoints: readonly LatLng[] | null;
  /** Distance from the user to the crosshair; null when they are close together. */
  driftM: number | null;
}

/** The length of the drawn trail, or the distance from the user to the crosshair. */
export function PickerReadout({ trailPoints, driftM }: Props) {
  const t = useT();
  const { top } = useSafeAreaInsets();
  const end = MAP_RAIL_EDGE_RESERVE + RAIL_GAP + useSideInsets().end;
  const isLow = useWindowDimensions().height < LOW_WINDOW_PX;
  const units = useUnits();
  // A press switches between rounded and precise distances until the picker closes.
  const [isFlipped, setFlipped] = useState(false);
  const hint = {
    accessibilityHint: t("pickLocation.distanceToggleHint"),
    onPress: () => setFlipped(!isFlipped),
  };

  if (!trailPoints && driftM === null) return null;
  const distanceM = trailPoints ? trailLengthM(trailPoints) : (driftM ?? 0);
  const distance = units.distance(distanceM, units.precise !== isFlipped);
  return (
    // In low windows the picker's buttons reach up to the start corner.
    <View style={[styles.place, { top: top + MAP_TOP_CONTROL_INSET, end }, isLow && styles.atEnd]}>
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
    flexDirection: "row",
    pointerEvents: "box-none",
  },
  atEnd: { justifyContent: "flex-end" },
});
