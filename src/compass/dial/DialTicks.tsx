import { memo } from "react";
import { StyleSheet, View } from "react-native";
import Svg, { Path } from "react-native-svg";
import { faintColor } from "@/theme/faintColor";
import { useM3Colors } from "@/theme/ThemeContext";
import { CENTER, polar } from "./geometry";
import { northColor } from "./northColor";

const TICK_RING_RADIUS = 131;
const MAJOR = { length: 18, stroke: 2.5 };
const MINOR = { length: 6, stroke: 1.5 };
const ULTRA_MINOR = { length: 3, stroke: 1, opacity: 0.55 };
/** No larger than the ring: a turning drawing costs by its area. */
const SIDE = 2 * (TICK_RING_RADIUS + MAJOR.length / 2 + 2);
const CORNER = CENTER - SIDE / 2;

function tickPath(angleDeg: number, length: number): string {
  const from = polar(angleDeg, TICK_RING_RADIUS - length / 2);
  const to = polar(angleDeg, TICK_RING_RADIUS + length / 2);
  return `M${from.x} ${from.y}L${to.x} ${to.y}`;
}

/** One path for all ticks of a kind: the ring turns as a single drawing. */
function ticks(length: number, isOne: (angleDeg: number) => boolean): string {
  let path = "";
  for (let deg = 2; deg < 360; deg += 2) if (isOne(deg)) path += tickPath(deg, length);
  return path;
}

const NORTH_PATH = tickPath(0, MAJOR.length);
const MAJOR_PATH = ticks(MAJOR.length, (deg) => deg % 30 === 0);
const MINOR_PATH = ticks(MINOR.length, (deg) => deg % 10 === 0 && deg % 30 !== 0);
const ULTRA_MINOR_PATH = ticks(ULTRA_MINOR.length, (deg) => deg % 10 !== 0);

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
            strokeWidth={ULTRA_MINOR.stroke}
            strokeOpacity={ULTRA_MINOR.opacity}
          />
        )}
        <Path d={MINOR_PATH} {...line} stroke={faint} strokeWidth={MINOR.stroke} />
        <Path d={MAJOR_PATH} {...line} stroke={colors.onSurface} strokeWidth={MAJOR.stroke} />
        <Path d={NORTH_PATH} {...line} stroke={northColor(colors)} strokeWidth={MAJOR.stroke} />
      </Svg>
    </View>
  );
});

const styles = StyleSheet.create({ ring: { position: "absolute", left: CORNER, top: CORNER } });
