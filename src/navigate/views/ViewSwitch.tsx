/*
 * Draws a two-segment switch at the bottom end corner and reports the chosen segment to the
 * caller, which holds the current value. Its position adds the safe area and the shared `place`
 * offset to fixed rail metrics, so it keeps its distance to the camera controls.
 */
import { StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import type { ControlsOffset } from "@/map/controls/cameraControlsOffset";
import {
  MAP_CAMERA_CONTROLS_BOTTOM,
  RAIL_GAP,
  RAIL_RIGHT,
  TWO_SEGMENT_SWITCH_HEIGHT,
} from "@/map/rail/metrics";
import { VerticalSegmentedControl } from "@/map/rail/VerticalSegmentedControl";
import { useSideInsets } from "@/ui/layout/useSideInsets";

/** Distance from the bottom edge. In the map view the camera controls lie above the switch. */
export const VIEW_SWITCH_BOTTOM = MAP_CAMERA_CONTROLS_BOTTOM - RAIL_GAP - TWO_SEGMENT_SWITCH_HEIGHT;

/**
 * These values double as the segment keys below, so both must change together.
 */
export type NavigateView = "arrow" | "map";

interface Props {
  value: NavigateView;
  onChange: (view: NavigateView) => void;
  place: ControlsOffset;
}

/** Switches between the arrow view and the map view. */
export function ViewSwitch({ value, onChange, place }: Props) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  // Measured from the end edge, so the switch changes sides in right-to-left layouts. A larger
  // `shiftIn` moves it inwards, and a `shiftDown` of 20 lowers it by 20.
  const end = RAIL_RIGHT + useSideInsets().end + place.shiftIn;
  return (
    <View
      style={[
        styles.place,
        {
          bottom: bottom + VIEW_SWITCH_BOTTOM - place.shiftDown,
          end,
        },
      ]}
    >
      <VerticalSegmentedControl
        value={value}
        options={[
          { key: "arrow", icon: "arrow-up", label: t("navigate.arrowMode") },
          { key: "map", icon: "map-location-dot", label: t("navigate.mapMode") },
        ]}
        onChange={onChange}
      />
    </View>
  );
}

const styles = StyleSheet.create({ place: { position: "absolute" } });
