import { StyleSheet } from "react-native";
import type { SharedValue } from "react-native-reanimated";
import type { LatLng } from "@/geo/types";
import { useT } from "@/i18n";
import { MapCrosshair } from "@/map/markers/MapCrosshair";
import type { MapCamera, ViewSize } from "@/map/trailMapView/types";
import { useModalFocus } from "@/ui/dialog/useModalFocus";
import { LOW_WINDOW_PX } from "@/ui/layout/lowWindow";
import { useTabBarClearance } from "@/ui/layout/useTabBarClearance";
import { CrosshairTether } from "./CrosshairTether";
import { PickerActionCluster } from "./PickerActionCluster";
import { PickerReadout } from "./PickerReadout";
import type { usePicker } from "./usePicker";

const MARGIN = 16;

interface Props {
  picker: ReturnType<typeof usePicker>;
  camera: SharedValue<MapCamera | null>;
  size: ViewSize;
  user: LatLng | null;
  /** The map's settled centre. */
  center: LatLng;
  driftM: number | null;
}

/** Overlay of the map for picking a point or drawing a trail: crosshair, readout and buttons. */
export function MapPicker({ picker, camera, size, user, center, driftM }: Props) {
  const { mode, trail } = picker;
  const { trailPoints } = trail;
  const t = useT();
  const aboveTabs = useTabBarClearance() + MARGIN;
  const isBeside = size.height < LOW_WINDOW_PX || size.width > size.height;
  // The back button closes the picker, but never discards a drawn trail.
  useModalFocus(null, mode !== null && trailPoints === null, picker.end);
  if (!mode) return null;
  return (
    <>
      {mode === "point" && <CrosshairTether camera={camera} user={user} {...size} />}
      <MapCrosshair glyph={trailPoints ? "circle" : "location-dot"} />
      <PickerReadout trailPoints={trailPoints} driftM={driftM} />
      <PickerActionCluster
        mode={mode}
        trailPoints={trailPoints}
        center={center}
        heightBelowCrosshair={size.height / 2 - aboveTabs}
        onUseLocation={picker.useLocation}
        onBuildTrail={trail.start}
        onAddPoint={picker.addPoint}
        onRemovePoint={trail.removeLast}
        onSaveTrail={picker.saveTrail}
        onDeleteTrail={trail.clear}
        onClose={picker.end}
        closeLabel={t("a11y.pickLocation.close")}
        // In low and wide windows, they would cover the crosshair or the trail below it.
        style={[styles.cluster, { bottom: aboveTabs }, isBeside ? styles.beside : styles.below]}
      />
    </>
  );
}

const styles = StyleSheet.create({
  cluster: { position: "absolute", start: MARGIN },
  below: { end: MARGIN },
  beside: { end: "50%", marginEnd: 36, maxWidth: 420 },
});
