/*
 * Draws the icon disc that stands for a place or an own pin on the search map. The caller decides
 * the selection and passes an icon for own pins; size, colours and icon all follow from these two
 * props.
 */
import { StyleSheet, View } from "react-native";
import {
  GEOCACHE_MARKER_SELECTED_SIZE,
  GEOCACHE_MARKER_SIZE,
} from "@/map/markers/geocacheMarkerSize";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";

interface Props {
  selected?: boolean;
  /** Own pins only. */
  pinIcon?: GlyphName | undefined;
}

/** The round marker of a place or an own pin. */
export function PlaceMarker({ selected = false, pinIcon }: Props) {
  const colors = useM3Colors();
  const size = selected ? GEOCACHE_MARKER_SELECTED_SIZE : GEOCACHE_MARKER_SIZE;
  // Selection is tested first, so a selected own pin looks like any other selected place except
  // for its icon. The border then takes the fill colour and disappears into it.
  const [fill, ink] = selected
    ? [colors.primary, colors.onPrimary]
    : pinIcon
      ? [colors.tertiaryContainer, colors.onTertiaryContainer]
      : [colors.secondaryContainer, colors.onSecondaryContainer];
  return (
    <View
      aria-hidden
      style={[
        styles.round,
        {
          width: size,
          height: size,
          borderRadius: size / 2,
          backgroundColor: fill,
          borderColor: selected ? fill : colors.outlineVariant,
        },
      ]}
    >
      <FaIcon name={pinIcon ?? "location-dot"} size={size * 0.45} color={ink} solid />
    </View>
  );
}

const styles = StyleSheet.create({
  round: { borderWidth: 1.5, alignItems: "center", justifyContent: "center" },
});
