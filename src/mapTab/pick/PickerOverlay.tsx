/*
 * Lays the crosshair, the readout and the buttons over the map while `picker` has a mode, and
 * renders nothing otherwise. The tether between user and crosshair is added in point mode only.
 * Actions go straight from `picker` to the buttons, so no state is kept here.
 */
import { StyleSheet } from "react-native";
import type { SharedValue } from "react-native-reanimated";
import type { LatLng } from "@/geo/types";
import type { MapCamera, ViewSize } from "@/map/trailMapView/types";
import { useTabBarClearance } from "@/ui/layout/useTabBarClearance";
import { CrosshairTether } from "./CrosshairTether";
import { MapCrosshair } from "./MapCrosshair";
import { PickerActionCluster } from "./PickerActionCluster";
import { PickerReadout } from "./PickerReadout";
import type { usePicker } from "./usePicker";
import { LOW_WINDOW_PX } from "@/ui/layout/lowWindow";

const MARGIN = 16;

interface Props {
  picker: ReturnType<typeof usePicker>;
  /**
   * A shared value: camera movements don't render this component again.
   */
  camera: SharedValue<MapCamera | null>;
  size: ViewSize;
  user: LatLng | null;
  /** The map's settled centre. */
  center: LatLng;
  driftM: number | null;
}

/** Crosshair, readout and buttons of the pickers. */
export function PickerOverlay({ picker, camera, size, user, center, driftM }: Props) {
  const { mode, trail } = picker;
  // Hooks have to run in the same order on every render, so this stays above the early return.
  const aboveTabs = useTabBarClearance() + MARGIN;
  // Low windows limit the buttons to 37% of the width: if that is 800, they end at 16 + 296 = 312,
  // before the middle at 400.
  const isLow = size.height < LOW_WINDOW_PX;
  if (!mode) return null;
  return (
    <>
      {mode === "point" && <CrosshairTether camera={camera} user={user} {...size} />}
      <MapCrosshair glyph={trail.points ? "circle" : "location-dot"} />
      <PickerReadout trailPoints={trail.points} driftM={driftM} />
      <PickerActionCluster
        mode={mode}
        trail={trail}
        center={center}
        onUseLocation={picker.useLocation}
        onSaveTrail={picker.saveTrail}
        onClose={picker.end}
        // In landscape the buttons stand beside the crosshair, which they would cover.
        style={[
          styles.cluster,
          isLow ? { bottom: MARGIN, width: "37%" } : { bottom: aboveTabs, end: MARGIN },
        ]}
      />
    </>
  );
}

const styles = StyleSheet.create({ cluster: { position: "absolute", start: MARGIN } });
