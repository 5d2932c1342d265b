/*
 * Shows caches, user and searched area on a map whose camera is steered from two sides. `frame`,
 * or the user's position as long as there is none, becomes a set of points that `TrailMapView` is
 * to fit, while `useMapCamera` supplies the other view props and the buttons of the rail.
 * Movements of the map go out through `onCenterChange` to the parent and on to that hook. Losing
 * screen focus puts the map to sleep.
 */
import { useIsFocused } from "expo-router/react-navigation";
import { useMemo } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import Animated, { useSharedValue } from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import type { LatLng } from "@/geo/types";
import type { Geocache } from "@/geocaching/model/geocache";
import { useMapCamera } from "@/map/controls/useMapCamera";
import { useMapPosition } from "@/map/follow/useMapPosition";
import { MapRail } from "@/map/rail/MapRail";
import { useSideControlsFade } from "@/map/rail/useSideControlsFade";
import { TrailMapView } from "@/map/trailMapView/TrailMapView";
import type { MapCamera } from "@/map/trailMapView/types";
import { MapCrosshair } from "@/mapTab/pick/MapCrosshair";
import { CacheMarkers } from "./CacheMarkers";
import { edgeOf, type Ring } from "./ring";
import { SearchRing } from "./SearchRing";

/** Radius of the first view around the user. */
const FIRST_VIEW_M = 5000;
/** Of the screen, over the map. */
const HEADER_PX = 72;

interface Props {
  caches: readonly Geocache[];
  selectedUid: string | null;
  /** Centre and radius of the search. */
  searched: Ring | null;
  /** Area to show; only a change of it moves the map. */
  frame: Ring | null;
  /** Padding above and below the framed area. */
  margin: number;
  hasCrosshair: boolean;
  onSelect: (cache: Geocache) => void;
  /**
   * Gets latitude and longitude by name, unlike the map's own callback, which passes a [longitude,
   * latitude] pair.
   */
  onCenterChange: (center: LatLng) => void;
}

/** The caches, the user, and where was searched. */
export function GeocacheMap(props: Props) {
  const { caches, selectedUid, searched, frame, margin, hasCrosshair, onSelect } = props;
  const isFocused = useIsFocused();
  const size = useWindowDimensions();
  // The rail sits below both the safe area and the header: an inset of 47 puts it at 47 + 72 =
  // 119.
  const { top } = useSafeAreaInsets();
  const { userLocation, userAccuracyM } = useMapPosition(isFocused);
  const camera = useMapCamera(userLocation);
  // Handed to the map and to the markers. As a shared value it can change with the camera without
  // rendering this component again.
  const shownCamera = useSharedValue<MapCamera | null>(null);
  // A given `frame` wins, then 5 km around the user; with neither, the list is empty and there is
  // nothing to fit. While `frame` is null, new positions produce new points, but `reframeKey`
  // stays null.
  const frameContent = useMemo(() => {
    const ring = frame ?? (userLocation && { center: userLocation, radiusM: FIRST_VIEW_M });
    return ring ? edgeOf(ring) : [];
  }, [frame, userLocation]);
  // Keeps the same object between renders until `margin` changes.
  const framePadding = useMemo(
    () => ({ top: margin, bottom: margin, left: 24, right: 24 }),
    [margin],
  );
  // The hook is told when to hide, hence the negation.
  const { style: crosshair } = useSideControlsFade(!hasCrosshair);
  return (
    <View style={StyleSheet.absoluteFill}>
      <TrailMapView
        width={size.width}
        height={size.height}
        {...camera.view}
        borderRadius={0}
        userLocation={userLocation}
        userAccuracyM={userAccuracyM}
        headingIndicator
        isAsleep={!isFocused}
        framePadding={framePadding}
        frameContent={frameContent}
        reframeKey={frame}
        cameraShared={shownCamera}
        onCenterChange={(center, settled) => {
          // The pair has the longitude first.
          props.onCenterChange({ latitude: center[1], longitude: center[0] });
          // This handler stands after the spread of `camera.view` and so replaces the
          // `onCenterChange` in it. Without this call the camera hook would no longer hear of
          // movements.
          camera.view.onCenterChange(center, settled);
        }}
      >
        {searched && <SearchRing ring={searched} />}
        <CacheMarkers
          caches={caches}
          selectedUid={selectedUid}
          camera={shownCamera}
          size={size}
          onPress={onSelect}
        />
      </TrailMapView>
      <Animated.View style={[StyleSheet.absoluteFill, styles.crosshair, crosshair]}>
        <MapCrosshair glyph="crosshairs" />
      </Animated.View>
      <MapRail
        compass={camera.rail.compass}
        recenter={camera.rail.recenter}
        style={{ top: top + HEADER_PX }}
      />
    </View>
  );
}

/**
 * The crosshair's layer covers the whole map and would otherwise catch its drags and taps.
 */
const styles = StyleSheet.create({ crosshair: { pointerEvents: "none" } });
