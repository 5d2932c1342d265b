/*
 * Puts a map, its images and its camera in one clipped frame and stacks the overlay, the offline
 * note and the cover above them, in that order. Map events drive two flags, one that removes the
 * cover and one that shows the note, while the camera object of the caller receives the engine and
 * the news of a loaded style.
 */
import { type ReactNode, useCallback, useState } from "react";
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import { useT } from "@/i18n";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { MapLibreImages } from "@/map/style/MapLibreImages";
import { useMapStyleSpec } from "@/map/style/mapStyle";
import { Camera, MapView } from "@/platform/map";
import type { CameraHandle, MapViewProps } from "@/platform/map/types";
import type { FrameCamera } from "./frameCamera";
import { MapCover } from "./MapCover";
import { OfflineNote } from "./OfflineNote";

/**
 * Props that the frame sets itself; callers can't pass them.
 */
type OwnProps =
  | "mapStyle"
  | "accessibilityLabel"
  | "onDidFinishLoadingStyle"
  | "onDidFailLoadingMap"
  | "onGroundChange";

interface Props extends Omit<MapViewProps, OwnProps> {
  camera: FrameCamera;
  style: StyleProp<ViewStyle>;
  /** Drawn over the map. */
  overlay?: ReactNode;
}

/** A map in the app's style, covered until it has loaded, with a note while it has no data. */
export function MapFrame({ camera, style, overlay, children, ...map }: Props) {
  const t = useT();
  const backdrop = useBackdropColor();
  const mapStyle = useMapStyleSpec();
  // Must keep its identity between renders: React would otherwise detach and attach the camera
  // each time, and every attach repeats the last movement.
  const attach = useCallback((engine: CameraHandle | null) => camera.attach(engine), [camera]);
  const [isReady, setReady] = useState(false);
  // Starts as true, so that the note doesn't show before the map has reported.
  const [hasGround, setHasGround] = useState(true);
  return (
    <View style={[styles.frame, { backgroundColor: backdrop }, style]}>
      <MapView
        {...map}
        mapStyle={mapStyle}
        accessibilityLabel={t("navigate.mapMode")}
        onDidFinishLoadingStyle={() => {
          camera.onStyleLoaded();
          setReady(true);
        }}
        onDidFailLoadingMap={() => setReady(true)}
        onGroundChange={setHasGround}
      >
        <MapLibreImages />
        <Camera ref={attach} />
        {children}
      </MapView>
      {overlay}
      {!hasGround && <OfflineNote />}
      <MapCover color={backdrop} isReady={isReady} />
    </View>
  );
}

const styles = StyleSheet.create({ frame: { overflow: "hidden" } });
