/*
 * Draws a cache as a round button at its coordinates, with the icon of its type. Selection, decoy
 * type and status are separate inputs to the look: selection sets size and border, decoy type sets
 * fill and border width, and status sets the opacity. The component keeps no state, so selecting
 * happens in the parent through `onPress`.
 */
import { StyleSheet, View } from "react-native";
import type { Geocache } from "@/geocaching/model/geocache";
import { GEOCACHE_TYPE_ICONS, isDecoyType } from "@/geocaching/model/kinds";
import {
  GEOCACHE_MARKER_SELECTED_SIZE,
  GEOCACHE_MARKER_SIZE,
} from "@/map/markers/geocacheMarkerSize";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { Marker } from "@/platform/map";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";

/**
 * For caches whose status is anything but active, selected or not.
 */
const DIMMED_OPACITY = 0.5;

interface Props {
  cache: Geocache;
  selected: boolean;
  onPress: (cache: Geocache) => void;
}

/** A cache on the map; hollow where the container lies elsewhere. */
export function GeocacheMarker({ cache, selected, onPress }: Props) {
  const colors = useM3Colors();
  const backdrop = useBackdropColor();
  const { uid, name, type, status, latitude, longitude } = cache;
  const size = selected ? GEOCACHE_MARKER_SELECTED_SIZE : GEOCACHE_MARKER_SIZE;
  const isHollow = isDecoyType(type);
  // The decoy check comes first, so a selected decoy keeps its hollow fill and is told apart by
  // its larger size and primary border. Other caches swap the container colours for the primary
  // pair when selected.
  const [backgroundColor, ink] = isHollow
    ? [backdrop, colors.onSurfaceVariant]
    : selected
      ? [colors.primary, colors.onPrimary]
      : [colors.secondaryContainer, colors.onSecondaryContainer];
  // One handler for both the map's marker and the button inside it, so either way of pressing
  // reports the same cache.
  const press = () => onPress(cache);
  // The id contains `uid` to stay distinct among markers. Radius and icon derive from `size`: a
  // size of 40 gives a radius of 20 and an icon of 18.
  return (
    <Marker id={`pm-gc-${uid}`} lngLat={[longitude, latitude]} onPress={press}>
      <PlatformPressable
        accessibilityLabel={name}
        accessibilityState={{ selected }}
        hitSlop={8}
        onPress={press}
        style={[
          styles.round,
          {
            width: size,
            height: size,
            borderRadius: size / 2,
            opacity: status === "active" ? 1 : DIMMED_OPACITY,
            borderWidth: isHollow ? 2 : 1.5,
            backgroundColor,
            borderColor: selected ? colors.primary : colors.outlineVariant,
          },
        ]}
      >
        <View aria-hidden style={styles.icon}>
          <FaIcon name={GEOCACHE_TYPE_ICONS[type]} size={size * 0.45} color={ink} solid />
        </View>
      </PlatformPressable>
    </Marker>
  );
}

const styles = StyleSheet.create({
  round: { alignItems: "center", justifyContent: "center" },
  // Otherwise, `pressVisibleMarker` would open this geocache even where another one covers its icon.
  icon: { pointerEvents: "none" },
});
