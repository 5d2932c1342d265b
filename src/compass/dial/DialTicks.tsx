/*
 * Builds the ticks as path strings once, when the module loads, and draws each kind as one SVG
 * path. The kinds divide the even degrees among themselves without overlap, so no tick is drawn
 * twice. The component only chooses colors and leaves out the finest ticks without high detail. It
 * doesn't read the heading, since `DialFace` turns the view around it.
 */
import { memo } from "react";
import { StyleSheet, View } from "react-native";
import Svg, { Path } from "react-native-svg";
import { faintColor } from "@/theme/faintColor";
import { useM3Colors } from "@/theme/ThemeContext";
import { CENTER, polar } from "./geometry";
import { northColor } from "./northColor";

const TICK_RING_RADIUS = 131;
const MAJOR_TICK_LENGTH = 18;
const MAJOR_TICK_STROKE = 2.5;
const MINOR_TICK_LENGTH = 6;
const MINOR_TICK_STROKE = 1.5;
const ULTRA_MINOR_TICK_LENGTH = 3;
const ULTRA_MINOR_TICK_STROKE = 1;
const ULTRA_MINOR_TICK_OPACITY = 0.55;
/** Side of the drawing; as small as possible, since a larger one takes longer to rotate. */
const SIDE = 2 * (TICK_RING_RADIUS + MAJOR_TICK_LENGTH / 2 + 2);
/**
 * In canvas coordinates, 204 - 142 = 62. The view box and the position of the view both start
 * here, so points from `polar` need no shift. The 2 units of margin in `SIDE` hold the round cap,
 * which reaches 1.25 past a major tick.
 */
const CORNER = CENTER - SIDE / 2;

/**
 * Centers the tick on the ring: a length of 18 at angle 0 runs from radius 122 to 140, so from y
 * 82 up to y 64.
 */
function tickPath(angleDeg: number, length: number): string {
  const from = polar(angleDeg, TICK_RING_RADIUS - length / 2);
  const to = polar(angleDeg, TICK_RING_RADIUS + length / 2);
  return `M${from.x} ${from.y}L${to.x} ${to.y}`;
}

/** One path for all ticks of a kind: the ring turns as a single drawing. */
function ticks(length: number, isOne: (angleDeg: number) => boolean): string {
  let path = "";
  // Starts at 2 because the tick at 0 has a path of its own, in north's color.
  for (let deg = 2; deg < 360; deg += 2) if (isOne(deg)) path += tickPath(deg, length);
  return path;
}

const NORTH_PATH = tickPath(0, MAJOR_TICK_LENGTH);
const MAJOR_PATH = ticks(MAJOR_TICK_LENGTH, (deg) => deg % 30 === 0);
const MINOR_PATH = ticks(MINOR_TICK_LENGTH, (deg) => deg % 10 === 0 && deg % 30 !== 0);
/**
 * With 0 left out, 179 even degrees remain: 11 major, 24 minor and these 144.
 */
const ULTRA_MINOR_PATH = ticks(ULTRA_MINOR_TICK_LENGTH, (deg) => deg % 10 !== 0);

export const DialTicks = memo(function DialTicks({ highDetail }: { highDetail: boolean }) {
  const colors = useM3Colors();
  const faint = faintColor(colors);
  const line = { fill: "none", strokeLinecap: "round" } as const;
  return (
    <View aria-hidden style={styles.ring}>
      <Svg width={SIDE} height={SIDE} viewBox={`${CORNER} ${CORNER} ${SIDE} ${SIDE}`}>
        {highDetail && (
          <Path
            d={ULTRA_MINOR_PATH}
            {...line}
            stroke={faint}
            strokeWidth={ULTRA_MINOR_TICK_STROKE}
            strokeOpacity={ULTRA_MINOR_TICK_OPACITY}
          />
        )}
        <Path d={MINOR_PATH} {...line} stroke={faint} strokeWidth={MINOR_TICK_STROKE} />
        <Path d={MAJOR_PATH} {...line} stroke={colors.onSurface} strokeWidth={MAJOR_TICK_STROKE} />
        <Path
          d={NORTH_PATH}
          {...line}
          stroke={northColor(colors)}
          strokeWidth={MAJOR_TICK_STROKE}
        />
      </Svg>
    </View>
  );
});

const styles = StyleSheet.create({ ring: { position: "absolute", left: CORNER, top: CORNER } });
