import { useIsFocused } from "expo-router/react-navigation";
import { type Ref, useEffect } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from "react-native-reanimated";
import { IS_RTL } from "@/i18n/direction";
import { useTrailMapUserLocation } from "@/location/useUserLocation";
import { MapFrame } from "@/map/frame/MapFrame";
import { GEOCACHE_MARKER_SELECTED_SIZE } from "@/map/markers/geocacheMarkerSize";
import { HEADING_PUCK_DOT_SIZE } from "@/map/markers/HeadingPuck";
import { UserLocationMarker } from "@/map/markers/UserLocationMarker";
import { nearestTo } from "@/map/pins/nearestTo";
import { MapRail } from "@/map/rail/MapRail";
import { Marker } from "@/platform/map";
import { coveredInsets, type SearchLayout } from "@/search/layout";
import type { Place } from "@/search/place/place";
import { useDeviceHeading } from "@/sensors/useDeviceHeading";
import { hapticTabSwitch } from "@/theme/haptics";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { hiddenContent } from "@/ui/hiddenContent";
import { PlaceMarker } from "./PlaceMarker";
import { type SearchMapHandle, useSearchCamera } from "./useSearchCamera";
import { isAnyHidden, isAwayFrom } from "./viewport";

const AMONG_OTHERS = { zIndex: 0 } as const;
const ABOVE_OTHERS = { zIndex: 1 } as const;

interface Props {
  places: readonly Place[];
  selected: Place | null;
  onPlacePress: (place: Place) => void;
  layout: SearchLayout;
  width: number;
  /** The sheet's current height, also while it moves. */
  sheetHeight: SharedValue<number>;
  /** Height at which the sheet rests, or is about to. */
  restHeight: number;
  /** Called with whether the rail has buttons besides the compass. */
  onRailChange: (hasButtons: boolean) => void;
  /** Takes the map's controls out of the reach of keyboards and screen readers. */
  isCovered: boolean;
  ref: Ref<SearchMapHandle>;
}

/** The map behind the search, with the user and the listed places. */
export function SearchMap(props: Props) {
  const { selected, onPlacePress, layout, width, sheetHeight, restHeight, ref } = props;
  const { onRailChange, isCovered } = props;
  const { userLocation } = useTrailMapUserLocation();
  // The search stays mounted under the navigate screen.
  const headingDeg = useDeviceHeading(useIsFocused() && userLocation !== null);
  const { camera, events, bearing, viewport, fit, recenter, faceNorth } = useSearchCamera({
    user: userLocation,
    layout,
    ref,
  });
  const puckHeading = useDerivedValue(() => headingDeg.get() - bearing.get());

  const isListed = props.places.some(({ key }) => key === selected?.key);
  const places = selected && !isListed ? [...props.places, selected] : props.places;
  const points = userLocation ? [...places, userLocation] : places;
  const size = { width, height: layout.height };

  const canRecenter =
    userLocation !== null &&
    viewport !== null &&
    isAwayFrom(viewport, userLocation, HEADING_PUCK_DOT_SIZE);
  const covered = coveredInsets(layout, restHeight, IS_RTL);
  const canFitAll =
    places.length > 0 && viewport !== null && isAnyHidden(viewport, points, covered, size);
  const hasRailButtons = canRecenter || canFitAll;
  useEffect(() => onRailChange(hasRailButtons), [onRailChange, hasRailButtons]);

  /** Height of the sheet above which the rail is hidden. */
  const railLimit = layout.columnWidth === null ? layout.half + 1 : Infinity;
  const rail = useAnimatedStyle(() => {
    const isShown = sheetHeight.get() <= railLimit;
    return { opacity: isShown ? 1 : 0, display: isShown ? "flex" : "none" };
  });
  return (
    <View {...hiddenContent(isCovered)} style={styles.fill}>
      <MapFrame camera={camera} style={styles.fill} {...events}>
        {/* Before the places: selecting one remounts all that follow it on phones, and the accuracy
            circle would flicker. */}
        {userLocation && (
          <UserLocationMarker id="pm-search-user" location={userLocation} heading={puckHeading} />
        )}
        {places.map((place) => (
          <PlaceOnMap
            key={place.key}
            place={place}
            places={places}
            selected={place.key === selected?.key}
            onPress={onPlacePress}
          />
        ))}
      </MapFrame>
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
            onPress: () => fit(points, restHeight),
          }}
        />
      </Animated.View>
    </View>
  );
}

interface PlaceOnMapProps {
  place: Place;
  /** All places on the map: on Android, a press on the marker may be meant for one beside it. */
  places: readonly Place[];
  selected: boolean;
  onPress: (place: Place) => void;
}

function PlaceOnMap({ place, places, selected, onPress }: PlaceOnMapProps) {
  const { key, name, latitude, longitude, pinIcon } = place;
  return (
    <Marker
      id={`pm-search-${key}`}
      lngLat={[longitude, latitude]}
      style={selected ? ABOVE_OTHERS : AMONG_OTHERS}
      onPress={(finger) => onPress(nearestTo(finger, places)!)}
    >
      <PlatformPressable
        accessibilityLabel={name}
        accessibilityState={{ selected }}
        hitSlop={8}
        onPress={() => onPress(place)}
        style={styles.marker}
      >
        <PlaceMarker selected={selected} pinIcon={pinIcon} />
      </PlatformPressable>
    </Marker>
  );
}

const styles = StyleSheet.create({
  fill: { ...StyleSheet.absoluteFill },
  marker: { borderRadius: GEOCACHE_MARKER_SELECTED_SIZE / 2 },
});
