import { memo } from "react";
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { useDial } from "@/compass/dial/DialContext";
import { CENTER, PIN_RING_RADIUS } from "@/compass/dial/geometry";
import { Fonts } from "@/theme/fonts";
import type { M3Colors } from "@/theme/types";
import { OWN_LAYER } from "@/ui/surface/ownLayer";
import { Text } from "@/ui/text/Text";
import { boxAt, PIN_CHIP_BOX_SIZE } from "./PinMarker";

const CLUSTER_BADGE_SIZE = 16;
/** Offset outward from the chip's middle, as a share of the radius; inside it would cover a label. */
const OUTWARD = 14 / PIN_RING_RADIUS;

interface Props {
  /** Point of the ring. */
  cx: number;
  cy: number;
  /** Number of pins in the cluster, less one. */
  extraCount: number;
  colors: M3Colors;
}

/** Counts the further pins that share a chip. */
export const ClusterBadge = memo(function ClusterBadge({ cx, cy, extraCount, colors }: Props) {
  const { upright } = useDial();
  const place = boxAt(cx + (cx - CENTER) * OUTWARD, cy + (cy - CENTER) * OUTWARD);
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
    minWidth: CLUSTER_BADGE_SIZE,
    height: CLUSTER_BADGE_SIZE,
    borderRadius: CLUSTER_BADGE_SIZE / 2,
    borderWidth: 1,
    paddingHorizontal: 1,
    alignItems: "center",
    justifyContent: "center",
  },
  count: { fontFamily: Fonts.bold, fontSize: 9, lineHeight: 11 },
});
