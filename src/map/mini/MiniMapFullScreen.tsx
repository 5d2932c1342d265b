import { type ComponentProps, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { FullWindow } from "@/ui/dialog/FullWindow";
import { useMapControls } from "@/map/controls/useMapControls";
import { MapRail } from "@/map/rail/MapRail";
import { useRecenterOffer } from "@/map/rail/useRecenterOffer";
import { TrailMapView } from "@/map/trailMapView/TrailMapView";
import { useM3Colors } from "@/theme/ThemeContext";
import { CloseButton } from "@/ui/buttons/CloseButton";

interface Props {
  visible: boolean;
  onClose: () => void;
  map: Omit<ComponentProps<typeof TrailMapView>, "width" | "height">;
}

/** The same map over the whole window. */
export function MiniMapFullScreen({ visible, onClose, map }: Props) {
  return (
    <FullWindow visible={visible} onClose={onClose}>
      {visible && <FullMap onClose={onClose} map={map} />}
    </FullWindow>
  );
}

function FullMap({ onClose, map }: Omit<Props, "visible">) {
  const t = useT();
  const { surface } = useM3Colors();
  const { width, height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const { bearing, mapRef, faceNorth, fitAll, recenter } = useMapControls();
  const { showRecenter, onCenterChange } = useRecenterOffer(map.userLocation ?? null);
  const [isAllInView, setAllInView] = useState(true);
  return (
    <View style={[styles.window, { backgroundColor: surface }]}>
      <TrailMapView
        {...map}
        ref={mapRef}
        width={width}
        height={height}
        borderRadius={0}
        bearingShared={bearing}
        onContentVisibilityChange={setAllInView}
        onCenterChange={onCenterChange}
      />
      <MapRail
        compass={{ bearing, onPress: faceNorth }}
        recenter={{ shown: showRecenter, onPress: recenter }}
        fitAll={{ shown: !isAllInView, onPress: fitAll }}
      />
      <View style={[styles.close, { bottom: bottom + 24 }]}>
        <CloseButton accessibilityLabel={t("a11y.close")} onPress={onClose} />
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
