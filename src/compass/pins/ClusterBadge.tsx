import { memo } from "react";
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { useDial } from "@/compass/dial/DialContext";
import { CENTER, PIN_RING_RADIUS } from "@/compass/dial/geometry";
import { OWN_LAYER } from "@/ui/surface/ownLayer";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { boxAt, PIN_CHIP_BOX_SIZE } from "./PinMarker";

const BADGE_SIZE = 16;
/** From the middle of the chip, away from the dial: inside, it would cover a label. */
const OUTWARD = 14 / PIN_RING_RADIUS;

interface Props {
  x: number;
  y: number;
  /** Of the pins that share the chip without being seen. */
  extraCount: number;
}

export const ClusterBadge = memo(function ClusterBadge({ x, y, extraCount }: Props) {
  const colors = useM3Colors();
  const { upright } = useDial();
  const place = boxAt(x + (x - CENTER) * OUTWARD, y + (y - CENTER) * OUTWARD);
  return (
    <Animated.View aria-hidden style={[styles.box, OWN_LAYER, place, upright]}>
      <View
        style={[
          styles.badge,
          { backgroundColor: colors.inverseSurface, borderColor: colors.surface },
        ]}
      >
        <Text
          allowFontScaling={false}
          selectable={false}
          style={[styles.count, { color: colors.inverseOnSurface }]}
        >
          +{extraCount}
        </Text>
      </View>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  box: {
    position: "absolute",
    width: PIN_CHIP_BOX_SIZE,
    height: PIN_CHIP_BOX_SIZE,
    alignItems: "center",
    justifyContent: "center",
  },
  badge: {
    minWidth: BADGE_SIZE,
    height: BADGE_SIZE,
    borderRadius: BADGE_SIZE / 2,
    borderWidth: 1,
    paddingHorizontal: 1,
    alignItems: "center",
    justifyContent: "center",
  },
  count: { fontFamily: Fonts.bold, fontSize: 9, lineHeight: 11 },
});
