import { StyleSheet } from "react-native";
import type { SharedValue } from "react-native-reanimated";
import type { LatLng } from "@/geo/types";
import type { ViewSize } from "@/map/pins/pinsInView";
import type { MapCamera } from "@/map/trailMapView/types";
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
  camera: SharedValue<MapCamera | null>;
  size: ViewSize;
  user: LatLng | null;
  /** Where the map rests. */
  center: LatLng;
  driftM: number | null;
}

/** What lies over the map while a place is picked on it. */
export function PickerOverlay({ picker, camera, size, user, center, driftM }: Props) {
  const { mode, trail } = picker;
  const aboveTabs = useTabBarClearance() + MARGIN;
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
        // The crosshair stays in sight: on a phone held sideways the buttons stand beside it.
        style={[
          styles.cluster,
          isLow ? { bottom: MARGIN, width: "37%" } : { bottom: aboveTabs, end: MARGIN },
        ]}
      />
    </>
  );
}

const styles = StyleSheet.create({ cluster: { position: "absolute", start: MARGIN } });
