import { useIsFocused } from "expo-router/react-navigation";
import { type Ref, useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from "react-native-reanimated";
import { useTrailMapUserLocation } from "@/location/useUserLocation";
import { HEADING_PUCK_DOT_SIZE } from "@/map/markers/HeadingPuck";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { UserLocationMarker } from "@/map/markers/UserLocationMarker";
import { MapRail } from "@/map/rail/MapRail";
import { MapLibreImages } from "@/map/style/MapLibreImages";
import { useMapStyleSpec } from "@/map/style/mapStyle";
import { MapCover } from "@/map/trailMapView/MapCover";
import { OfflineNote } from "@/map/trailMapView/OfflineNote";
import { Camera, MapView } from "@/platform/map";
import type { SearchLayout } from "@/search/layout";
import type { Place } from "@/search/place/place";
import { useDeviceHeading } from "@/sensors/useDeviceHeading";
import { hapticTabSwitch } from "@/theme/haptics";
import { PlaceMarker } from "./PlaceMarker";
import { type SearchMapHandle, useSearchCamera } from "./useSearchCamera";
import { isAnyHidden, isAwayFrom } from "./viewport";

interface Props {
  places: readonly Place[];
  selected: Place | null;
  onPlacePress: (place: Place) => void;
  layout: SearchLayout;
  width: number;
  sheetHeight: SharedValue<number>;
  /** Whether buttons stand below the compass, at the map's end. */
  onRailChange: (isBusy: boolean) => void;
  ref: Ref<SearchMapHandle>;
}

/** The selected one last, so that it lies on top; it may be none of those that are listed. */
function withSelected(places: readonly Place[], selected: Place | null): readonly Place[] {
  if (!selected) return places;
  return [...places.filter(({ key }) => key !== selected.key), selected];
}

/** The map behind the search: the user, and the places that are listed. */
export function SearchMap(props: Props) {
  const { selected, onPlacePress, layout, width, sheetHeight, onRailChange, ref } = props;
  const mapStyle = useMapStyleSpec();
  const backdrop = useBackdropColor();
  const { userLocation, userAccuracyM } = useTrailMapUserLocation();
  // The search stays open under the guidance that it leads to.
  const headingDeg = useDeviceHeading(useIsFocused() && userLocation !== null);
  const [isReady, setReady] = useState(false);
  const [hasGround, setHasGround] = useState(true);
  const { attach, events, onStyled, bearing, rest, fit, recenter, faceNorth } = useSearchCamera({
    user: userLocation,
    layout,
    sheetHeight,
    ref,
  });

  const puckHeading = useDerivedValue(() => headingDeg.get() - bearing.get());

  const places = withSelected(props.places, selected);
  const points = userLocation ? [...places, userLocation] : places;
  const size = { width, height: layout.height };

  const canRecenter =
    userLocation !== null && rest !== null && isAwayFrom(rest, userLocation, HEADING_PUCK_DOT_SIZE);
  const canFitAll =
    places.length > 0 && rest !== null && isAnyHidden(rest, points, rest.free, size);
  const isRailBusy = canRecenter || canFitAll;
  useEffect(() => onRailChange(isRailBusy), [onRailChange, isRailBusy]);

  const lowerSheet = layout.columnWidth === null ? layout.half + 1 : Infinity;
  const rail = useAnimatedStyle(() => {
    const isClear = sheetHeight.get() <= lowerSheet;
    return { opacity: isClear ? 1 : 0, display: isClear ? "flex" : "none" };
  });
  return (
    <View style={[styles.fill, { backgroundColor: backdrop }]}>
      <MapView
        mapStyle={mapStyle}
        {...events}
        onDidFinishLoadingStyle={() => {
          onStyled();
          setReady(true);
        }}
        onDidFailLoadingMap={() => setReady(true)}
        onGroundChange={setHasGround}
      >
        <MapLibreImages />
        <Camera ref={attach} />
        {places.map((place) => (
          <PlaceMarker
            key={place.key}
            place={place}
            selected={place.key === selected?.key}
            onPress={onPlacePress}
          />
        ))}
        {userLocation && (
          <UserLocationMarker
            id="pm-search-user"
            location={userLocation}
            heading={puckHeading}
            accuracyM={userAccuracyM}
          />
        )}
      </MapView>
      {!hasGround && <OfflineNote />}
      <MapCover color={backdrop} isReady={isReady} />
      <Animated.View pointerEvents="box-none" style={[styles.fill, rail]}>
        <MapRail
          compass={{
            bearing,
            onPress() {
              hapticTabSwitch();
              faceNorth();
            },
          }}
          recenter={{ shown: canRecenter, onPress: recenter }}
          fitAll={{
            shown: canFitAll,
            onPress: () => fit(points, sheetHeight.get()),
          }}
        />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { ...StyleSheet.absoluteFill },
});
