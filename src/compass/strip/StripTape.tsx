import { memo } from "react";
import { StyleSheet, View } from "react-native";
import Animated, { type SharedValue, useAnimatedStyle } from "react-native-reanimated";
import Svg, { Path } from "react-native-svg";
import { northColor } from "@/compass/dial/northColor";
import { OWN_LAYER } from "@/ui/surface/ownLayer";
import { normalizeDeg } from "@/geo/bearings";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { faintColor } from "@/theme/faintColor";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { PX_PER_DEG } from "./stripGeometry";

const TAPE_HEIGHT = 48;
const TILE_DEG = 30;
const TILE_WIDTH = TILE_DEG * PX_PER_DEG;
/** Ticks and labels share this line. */
const MIDDLE = 16;
/** Half a turn before north and after it: no screen shows more to either side. */
const FIRST_DEG = -180;
const TILES = Array.from({ length: 720 / TILE_DEG }, (_, index) => FIRST_DEG + index * TILE_DEG);

const CARDINALS: Readonly<Record<number, "n" | "e" | "s" | "w">> = {
  0: "n",
  90: "e",
  180: "s",
  270: "w",
};

const tick = (deg: number, length: number) =>
  `M${(deg + TILE_DEG / 2) * PX_PER_DEG} ${MIDDLE - length / 2}v${length}`;
const FINE_DEGREES = Array.from({ length: 15 }, (_, index) => index * 2 - 14);
const MINOR_PATH = tick(-10, 10) + tick(10, 10);
const FINE_PATH = FINE_DEGREES.filter((deg) => deg % 10 !== 0)
  .map((deg) => tick(deg, 5))
  .join("");

interface Props {
  heading: SharedValue<number>;
  highDetail: boolean;
}

/** The ruler that slides by as the phone turns. */
export const StripTape = memo(function StripTape({ heading, highDetail }: Props) {
  const slide = useAnimatedStyle(() => ({
    transform: [{ translateX: (FIRST_DEG - normalizeDeg(heading.get())) * PX_PER_DEG }],
  }));
  return (
    <View aria-hidden style={styles.window}>
      <Animated.View style={[styles.tape, OWN_LAYER, slide]}>
        {TILES.map((deg) => (
          <Tile key={deg} deg={normalizeDeg(deg)} highDetail={highDetail} />
        ))}
      </Animated.View>
    </View>
  );
});

/** A label and the ticks to both sides of it. */
function Tile({ deg, highDetail }: { deg: number; highDetail: boolean }) {
  const t = useT();
  const colors = useM3Colors();
  const cardinal = CARDINALS[deg];
  const line = { fill: "none", stroke: faintColor(colors), strokeLinecap: "round" } as const;
  return (
    <View style={styles.tile}>
      <Svg width={TILE_WIDTH} height={2 * MIDDLE}>
        {highDetail && <Path d={FINE_PATH} {...line} strokeWidth={1} strokeOpacity={0.55} />}
        <Path d={MINOR_PATH} {...line} strokeWidth={1.5} />
      </Svg>
      <View style={styles.label}>
        <Text
          allowFontScaling={false}
          selectable={false}
          style={[
            cardinal ? styles.cardinal : styles.number,
            { color: deg === 0 ? northColor(colors) : colors.onSurface },
          ]}
        >
          {cardinal ? t(`cardinals.${cardinal}`) : deg}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  window: { height: TAPE_HEIGHT, overflow: "hidden" },
  tape: {
    position: "absolute",
    left: "50%",
    marginLeft: -TILE_WIDTH / 2,
    width: TILES.length * TILE_WIDTH,
    flexDirection: "row",
  },
  tile: { width: TILE_WIDTH },
  label: {
    position: "absolute",
    width: TILE_WIDTH,
    height: 2 * MIDDLE,
    alignItems: "center",
    justifyContent: "center",
  },
  cardinal: { fontFamily: Fonts.bold, fontSize: 16, lineHeight: 20 },
  number: { fontFamily: Fonts.medium, fontSize: 13, lineHeight: 16 },
});
