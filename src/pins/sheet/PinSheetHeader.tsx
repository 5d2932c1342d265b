/*
 * Draws the top row of a pin's sheet: its tile, its name with an optional caption, and on request
 * the distance from the user. The distance is a component of its own, so location and units are
 * read only where it is shown, and a new location renders just that part again.
 */
import { StyleSheet, View } from "react-native";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { PinTile } from "@/marks/PinTile";
import type { Pin } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { SheetDistance } from "@/ui/sheet/SheetDistance";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";

interface Props {
  pin: Pin;
  /** When the pin is deleted automatically. */
  caption: string | null;
  /**
   * PinActionSheet sets it for live pins without a trail; trashed pins leave it off.
   */
  showDistance?: boolean;
}

/**
 * The row is one accessible element, so a screen reader treats tile, texts and distance as a
 * single heading.
 */
export function PinSheetHeader({ pin, caption, showDistance = false }: Props) {
  const colors = useM3Colors();
  return (
    <View accessible role="heading" style={styles.header}>
      <PinTile pin={pin} size={48} ringColor={colors.surfaceContainerHigh} />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={[styles.name, { color: colors.onSurface }]}>
          {pin.name}
        </Text>
        {caption !== null && (
          <Text numberOfLines={2} style={[styles.caption, { color: colors.error }]}>
            {caption}
          </Text>
        )}
      </View>
      {showDistance && <DistanceTo place={pin} />}
    </View>
  );
}

/** Updates while the sheet is open. */
function DistanceTo({ place }: { place: LatLng }) {
  const units = useUnits();
  const userLocation = useDisplayedLocation();
  // Without a known location nothing is drawn, and the texts take up the space.
  if (!userLocation) return null;
  return <SheetDistance distance={units.distanceParts(distanceBetween(userLocation, place))} />;
}

/**
 * `flex: 1` gives the texts the width left by the tile and the distance, so a long name wraps
 * instead of pushing the distance out.
 */
const styles = StyleSheet.create({
  header: { flexDirection: "row", alignItems: "center", gap: 12, marginBottom: 20 },
  texts: { flex: 1 },
  name: { fontFamily: Fonts.semiBold, fontSize: 20, lineHeight: 28 },
  caption: { fontFamily: Fonts.medium, fontSize: 13, lineHeight: 18 },
});
