/*
 * Shows caches, user and searched area on a map that frames one of three things: a single cache,
 * the area of a search, or the surroundings of the user. The choice is made in `frameContent`,
 * whose points `TrailMapView` fits inside `framePadding`, with `reframeKey` naming the point the
 * framing belongs to. The bearing from `useMapControls` links the map to the compass in the rail.
 * Presses on markers and movements of the map are passed to the parent, which owns the selection
 * and the search.
 */
import { useIsFocused } from "expo-router/react-navigation";
import { useMemo } from "react";
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import type { LatLng } from "@/geo/types";
import type { Geocache } from "@/geocaching/model/geocache";
import { useMapControls } from "@/map/controls/useMapControls";
import { useMapPosition } from "@/map/follow/useMapPosition";
import { MapCrosshair } from "@/map/markers/MapCrosshair";
import { MapRail } from "@/map/rail/MapRail";
import { useSideControlsFade } from "@/map/rail/useSideControlsFade";
import { TrailMapView } from "@/map/trailMapView/TrailMapView";
import type { EdgeInsets } from "@/platform/map/types";
import { useRootViewSize } from "@/platform/rootViewSize";
import { CacheMarkers } from "./CacheMarkers";
import { frameRing } from "./frameRing";
import { SearchCircle } from "./SearchCircle";

/** Radius shown around a single cache. */
const FOCUS_RING_RADIUS_M = 400;
/** Height of the screen's header, which covers the map. */
const HEADER_PX = 72;

interface Props {
  caches: readonly Geocache[];
  selectedUid: string | null;
  /** Centre and radius of the shown search. */
  searchCenter: LatLng | null;
  /**
   * In metres. While it is null no circle is drawn, and the framing falls back to `frameRadiusM`.
   */
  searchRadiusM: number | null;
  /** Radius to show around the user before the first search. */
  frameRadiusM: number;
  /** A cache to show closely. */
  focusPoint: LatLng | null;
  /**
   * Space to keep free around the framed points, in addition to nothing else here: the header is
   * not added to it.
   */
  framePadding: EdgeInsets;
  showCrosshair: boolean;
  onSelect: (cache: Geocache) => void;
  /**
   * Called with named coordinates, converted from the map's [longitude, latitude] pair.
   */
  onCenterChange: (center: LatLng) => void;
}

/** The caches, the user and the searched area. */
export function GeocacheMapView(props: Props) {
  const { caches, selectedUid, searchCenter, searchRadiusM, frameRadiusM, focusPoint } = props;
  const isFocused = useIsFocused();
  const size = useRootViewSize();
  const { top } = useSafeAreaInsets();
  // Takes the focus state, as the map's `isAsleep` does, so both follow whether the screen is in
  // front.
  const { userLocation, userAccuracyM } = useMapPosition(isFocused);
  // `bearing` goes to the map and to the compass, and `faceNorth` is what a press on the compass
  // calls. `mapRef` has to be attached to the same map.
  const { bearing, mapRef, faceNorth } = useMapControls();
  // A focused cache comes first, at 400 m. Otherwise the centre is that of the search or else the
  // user, each paired with the search radius or else `frameRadiusM`: with no search, a known user
  // and 5000, the points lie on a circle 5 km around the user. Without any centre the list is
  // empty.
  const frameContent = useMemo(() => {
    if (focusPoint) return frameRing(focusPoint, FOCUS_RING_RADIUS_M);
    const center = searchCenter ?? userLocation;
    return center ? frameRing(center, searchRadiusM ?? frameRadiusM) : [];
  }, [focusPoint, searchCenter, userLocation, searchRadiusM, frameRadiusM]);
  const crosshair = useSideControlsFade(!props.showCrosshair);
  // `reframeKey` leaves the user's position out. Before a first search it stays null while the
  // user moves, although `frameContent` gets new points.
  return (
    <View style={StyleSheet.absoluteFill}>
      <TrailMapView
        width={size.width}
        height={size.height}
        ref={mapRef}
        bearingShared={bearing}
        borderRadius={0}
        userLocation={userLocation}
        userAccuracyM={userAccuracyM}
        headingIndicator
        isAsleep={!isFocused}
        framePadding={props.framePadding}
        frameContent={frameContent}
        reframeKey={focusPoint ?? searchCenter}
        onCenterChange={([longitude, latitude]) => props.onCenterChange({ latitude, longitude })}
      >
        {searchCenter && searchRadiusM && (
          <SearchCircle center={searchCenter} radiusM={searchRadiusM} />
        )}
        <CacheMarkers caches={caches} selectedUid={selectedUid} onPress={props.onSelect} />
      </TrailMapView>
      <Animated.View style={[StyleSheet.absoluteFill, styles.crosshair, crosshair]}>
        <MapCrosshair />
      </Animated.View>
      <MapRail compass={{ bearing, onPress: faceNorth }} style={{ top: top + HEADER_PX }} />
    </View>
  );
}

/**
 * Lets touches through to the map and its markers, which lie beneath this full-size layer.
 */
const styles = StyleSheet.create({ crosshair: { pointerEvents: "none" } });
