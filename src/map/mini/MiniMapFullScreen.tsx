/*
 * Shows a map over the whole window, with a rail of controls and a close button on top. The
 * caller's map props are spread first, so the size, padding and callbacks set here win over them.
 * One `useMapControls` joins the map and the rail: the map gets the ref and the bearing, the rail
 * the actions. In return the map reports its centre and whether its content is visible, which
 * decide when the rail offers to recenter or to fit everything.
 */
import { type ComponentProps, useMemo, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { useMapControls } from "@/map/controls/useMapControls";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { MapRail } from "@/map/rail/MapRail";
import { MAP_RAIL_EDGE_RESERVE } from "@/map/rail/metrics";
import { useRecenterOffer } from "@/map/rail/useRecenterOffer";
import { TrailMapView } from "@/map/trailMapView/TrailMapView";
import { CloseButton } from "@/ui/buttons/CloseButton";
import { FullWindow } from "@/ui/dialog/FullWindow";

const TOP_PADDING = 40;
/** Keeps markers clear of the rail. */
const SIDE_PADDING = MAP_RAIL_EDGE_RESERVE + 15;
const CLOSE_BOTTOM = 24;
/** Height of the close button and the space above it. */
const CLOSE_HEIGHT = 72;

interface Props {
  visible: boolean;
  onClose: () => void;
  map: Omit<ComponentProps<typeof TrailMapView>, "width" | "height">;
}

/** The mini map over the whole window. */
export function MiniMapFullScreen({ visible, onClose, map }: Props) {
  const t = useT();
  // The map is mounted only while the window is visible, so each opening starts with fresh
  // controls and state.
  return (
    <FullWindow visible={visible} name={t("navigate.mapMode")} onClose={onClose}>
      {visible && <FullMap onClose={onClose} map={map} />}
    </FullWindow>
  );
}

function FullMap({ onClose, map }: Omit<Props, "visible">) {
  const t = useT();
  const backdrop = useBackdropColor();
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const { bearing, mapRef, faceNorth, fitAll, recenter } = useMapControls();
  const { showRecenter, onCenterChange } = useRecenterOffer(map.userLocation ?? null);
  // Starts as true to keep the fit button hidden until the map reports otherwise.
  const [isContentVisible, setContentVisible] = useState(true);
  // With a bottom inset of 34 the bottom padding is 34 + 24 + 72 = 130 px, which ends above the
  // close button. The map receives the same object until an inset changes.
  const framePadding = useMemo(
    () => ({
      top: top + TOP_PADDING,
      bottom: bottom + CLOSE_BOTTOM + CLOSE_HEIGHT,
      left: SIDE_PADDING,
      right: SIDE_PADDING,
    }),
    [top, bottom],
  );
  return (
    <View style={[styles.window, { backgroundColor: backdrop }]}>
      <TrailMapView
        {...map}
        ref={mapRef}
        width={width}
        height={height}
        borderRadius={0}
        framePadding={framePadding}
        bearingShared={bearing}
        onContentVisibilityChange={setContentVisible}
        onCenterChange={onCenterChange}
      />
      <MapRail
        compass={{ bearing, onPress: faceNorth }}
        recenter={{ shown: showRecenter, onPress: recenter }}
        fitAll={{ shown: !isContentVisible, onPress: fitAll }}
      />
      <View style={[styles.close, { bottom: bottom + CLOSE_BOTTOM }]}>
        <CloseButton insideModal accessibilityLabel={t("a11y.close")} onPress={onClose} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1 },
  close: {
    position: "absolute",
    start: 0,
    end: 0,
    alignItems: "center",
    pointerEvents: "box-none",
  },
});
