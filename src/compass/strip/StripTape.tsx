/*
 * Draws the ruler as one long row of tiles, each with a label in its middle and ticks around it,
 * and slides the whole row behind a window. Only the row's offset depends on the heading, and it
 * is set on the UI thread, so the tiles don't render again while the phone turns. The row repeats
 * the circle three times, which hides the jump when the heading passes north.
 */
import { memo } from "react";
import { Platform, StyleSheet, View } from "react-native";
import Animated, { type SharedValue, useAnimatedStyle } from "react-native-reanimated";
import Svg, { Path } from "react-native-svg";
import { northColor } from "@/compass/dial/northColor";
import { normalizeDeg } from "@/geo/bearings";
import { type Translate, useT } from "@/i18n";
import { faintColor } from "@/theme/faintColor";
import { Fonts } from "@/theme/fonts";
import type { M3Colors } from "@/theme/types";
import { OWN_LAYER } from "@/ui/surface/ownLayer";
import { Text } from "@/ui/text/Text";
import { PX_PER_DEG } from "./stripGeometry";

/**
 * `CompassStrip` counts on this height in its own total.
 */
const TAPE_HEIGHT = 48;
const TILE_DEG = 30;
const TILE_WIDTH = TILE_DEG * PX_PER_DEG;
/** Ticks and labels share this line. */
const MIDDLE = 16;
/** Three turns: the heading stays in the middle one, so that wide windows are filled, too. */
const FIRST_DEG = -360;
/**
 * 36 tiles, from -360 up to 690. Their labels repeat every 12 tiles.
 */
const TILES = Array.from(
  { length: (3 * 360) / TILE_DEG },
  (_, index) => FIRST_DEG + index * TILE_DEG,
);

/** Browsers: labels fade out at the edges. A "60" that is cut off would read as "6". */
const FADING_EDGES =
  Platform.OS === "web"
    ? ({
        maskImage:
          "linear-gradient(to right, transparent 6px, black 32px calc(100% - 32px), transparent calc(100% - 6px))",
      } as object)
    : null;

/**
 * The other tiles show their number, as 30 degrees a tile never meets a northeast or southwest.
 */
const CARDINALS: Readonly<Record<number, "n" | "e" | "s" | "w">> = {
  0: "n",
  90: "e",
  180: "s",
  270: "w",
};

/**
 * A vertical stroke centred on the shared line. `deg` counts from the label in the tile's middle,
 * so -10 lies 5 degrees from the left edge and 10 lies 25 degrees from it.
 */
const tick = (deg: number, length: number) =>
  `M${(deg + TILE_DEG / 2) * PX_PER_DEG} ${MIDDLE - length / 2}v${length}`;
/**
 * From -14 to 14 in steps of 2. The next tile starts at 16, so the spacing goes on evenly across
 * the joint.
 */
const FINE_DEGREES = Array.from({ length: 15 }, (_, index) => index * 2 - 14);
const MINOR_PATH = tick(-10, 10) + tick(10, 10);
/**
 * Leaves out -10 and 10, which have longer ticks, and 0, where the label stands.
 */
const FINE_PATH = FINE_DEGREES.filter((deg) => deg % 10 !== 0)
  .map((deg) => tick(deg, 5))
  .join("");

interface Props {
  heading: SharedValue<number>;
  colors: M3Colors;
  highDetail: boolean;
}

/** The ruler that slides by as the phone turns. */
export const StripTape = memo(function StripTape({ heading, colors, highDetail }: Props) {
  // At an offset of 0 the first tile, -360, is centred. A heading of 90 moves the row left by 450
  // degrees, which brings tile 15 to the middle, the one for 90. From 359 to 0 the row jumps back
  // by 359 degrees, which looks like a step of 1, since the tiles repeat.
  const slide = useAnimatedStyle(() => ({
    transform: [{ translateX: (FIRST_DEG - normalizeDeg(heading.get())) * PX_PER_DEG }],
  }));
  return (
    <View aria-hidden style={[styles.window, FADING_EDGES]}>
      <Animated.View style={[styles.tape, OWN_LAYER, slide]}>
        {TILES.map((deg) => (
          <Tile
            key={deg}
            displayAngle={normalizeDeg(deg)}
            colors={colors}
            highDetail={highDetail}
          />
        ))}
      </Animated.View>
    </View>
  );
});

/**
 * Expects an angle already brought into one turn: -270 wouldn't be found and would be shown as a
 * number.
 */
function cardinalOrDegrees(displayAngle: number, t: Translate): string {
  const cardinal = CARDINALS[displayAngle];
  return cardinal ? t(`cardinals.${cardinal}`) : String(displayAngle);
}

interface TileProps extends Pick<Props, "colors" | "highDetail"> {
  /** Angle of the label, 0 up to 360. */
  displayAngle: number;
}

/** A label and the ticks to both sides of it. */
function Tile({ displayAngle, colors, highDetail }: TileProps) {
  const t = useT();
  // Round caps add half the stroke's width to both ends of a tick.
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
            displayAngle in CARDINALS ? styles.cardinal : styles.number,
            { color: displayAngle === 0 ? northColor(colors) : colors.onSurface },
          ]}
        >
          {cardinalOrDegrees(displayAngle, t)}
        </Text>
      </View>
    </View>
  );
}

/**
 * `tape` starts half a tile left of the middle, so that a label and not the edge of a tile stands
 * under the mark. Its width has to hold all tiles in one row. `label` is as high as the drawing of
 * the ticks, which puts both on the same middle line.
 */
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
