import { StyleSheet, View } from "react-native";
import {
  GEOCACHE_MARKER_SELECTED_SIZE,
  GEOCACHE_MARKER_SIZE,
} from "@/map/markers/geocacheMarkerSize";
import { Marker } from "@/platform/map";
import type { Place } from "@/search/place/place";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";

interface Props {
  place: Place;
  selected: boolean;
  onPress: (place: Place) => void;
}

export function PlaceMarker({ place, selected, onPress }: Props) {
  const colors = useM3Colors();
  const size = selected ? GEOCACHE_MARKER_SELECTED_SIZE : GEOCACHE_MARKER_SIZE;
  const [fill, ink] = selected
    ? [colors.primary, colors.onPrimary]
    : place.pin
      ? [colors.tertiaryContainer, colors.onTertiaryContainer]
      : [colors.secondaryContainer, colors.onSecondaryContainer];
  const look = {
    backgroundColor: fill,
    borderColor: selected ? fill : colors.outlineVariant,
  };
  const press = () => onPress(place);
  return (
    <Marker
      id={`pm-search-${place.key}`}
      lngLat={[place.longitude, place.latitude]}
      onPress={press}
    >
      <PlatformPressable
        accessibilityLabel={place.name}
        accessibilityState={{ selected }}
        hitSlop={8}
        onPress={press}
        style={[styles.round, look, { width: size, height: size, borderRadius: size / 2 }]}
      >
        <View aria-hidden>
          <FaIcon name={place.pin?.icon ?? "location-dot"} size={size * 0.45} color={ink} solid />
        </View>
      </PlatformPressable>
    </Marker>
  );
}

const styles = StyleSheet.create({
  round: { borderWidth: 1.5, alignItems: "center", justifyContent: "center" },
});
