import { StyleSheet, View } from "react-native";
import { PinCategoryChip } from "@/map/markers/PinCategoryChip";
import { PIN_CHIP_SIZE, PIN_NAME } from "@/map/markers/pinMetrics";
import { TRAIL_MARKER_SIZE } from "@/map/markers/trailLook";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { Marker } from "@/platform/map";
import type { LngLat } from "@/platform/map/types";
import type { Pin } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { Text } from "@/ui/text/Text";

interface Props {
  pin: Pin;
  onPress?: ((pin: Pin) => void) | undefined;
  /** Called on phones instead of `onPress`: the press may be meant for a pin beside this one. */
  onPressAt: (finger: LngLat) => void;
}

/** Marker of a pin: the chip is centred on its position, with the name below. */
export function PinMarker({ pin, onPress, onPressAt }: Props) {
  const { onSurface } = useM3Colors();
  const backdrop = useBackdropColor();
  const { id, name, category, latitude, longitude } = pin;
  const press = onPress && (() => onPress(pin));
  return (
    <Marker id={`pm-pins-${id}`} lngLat={[longitude, latitude]} onPress={onPressAt}>
      <View style={styles.column}>
        <View style={styles.beside} />
        {press ? (
          <PlatformPressable
            accessibilityLabel={name}
            hitSlop={8}
            onPress={press}
            style={styles.press}
          >
            <PinCategoryChip category={category} />
          </PlatformPressable>
        ) : (
          // Not a disabled button, which would block dragging the map with a mouse.
          <View role="img" aria-label={name} style={styles.static}>
            <PinCategoryChip category={category} />
          </View>
        )}
        <View aria-hidden style={styles.beside}>
          {name !== "" && (
            <View style={[styles.label, { backgroundColor: backdrop }]}>
              <Text numberOfLines={1} style={[styles.name, { color: onSurface }]}>
                {name}
              </Text>
            </View>
          )}
        </View>
      </View>
    </Marker>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: "center", pointerEvents: "box-none" },
  press: { borderRadius: PIN_CHIP_SIZE / 2 },
  static: { pointerEvents: "none" },
  /** The same height above and below the chip keeps it in the marker's centre. */
  beside: { height: TRAIL_MARKER_SIZE, alignItems: "center", pointerEvents: "none" },
  label: {
    // In browsers, `pressVisibleMarker` sends a press on the name to the button.
    pointerEvents: "auto",
    marginTop: PIN_NAME.gap,
    maxWidth: PIN_NAME.maxWidth,
    borderRadius: 6,
    paddingHorizontal: PIN_NAME.padding,
    paddingVertical: 2,
  },
  name: { fontFamily: Fonts.semiBold, fontSize: PIN_NAME.fontSize },
});
