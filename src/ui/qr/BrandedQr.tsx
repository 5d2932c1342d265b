import { useMemo } from "react";
import { StyleSheet, View } from "react-native";
import Svg, { G, Path, Rect } from "react-native-svg";
import { PELLMORA_RED } from "@/geo/brandColors";
import { M3_ARROW_PATH } from "@/ui/icons/M3Arrow";
import { qrShapes } from "./qrShapes";

const MARK_SHARE = 0.22;
/** View box of the arrow, with space for its white outline. */
const MARK_VIEW_BOX = "-9 -9 118 118";

interface Props {
  /** Capital letters and digits only. */
  code: string;
  size: number;
}

/** QR code with the app's arrow in its middle; black on white in every theme. */
export function BrandedQr({ code, size }: Props) {
  const { cell, discs, finders } = useMemo(() => qrShapes(code, size), [code, size]);
  const mark = Math.round(size * MARK_SHARE);
  return (
    <View aria-hidden style={[styles.ground, { width: size, height: size }]}>
      <Svg width={size} height={size}>
        <Path d={discs} fill="#000000" />
        {finders.map(({ x, y }) => (
          <G key={`${x} ${y}`}>
            <Rect
              x={x + cell / 2}
              y={y + cell / 2}
              width={6 * cell}
              height={6 * cell}
              rx={cell}
              fill="none"
              stroke="#000000"
              strokeWidth={cell}
            />
            <Rect
              x={x + 2 * cell}
              y={y + 2 * cell}
              width={3 * cell}
              height={3 * cell}
              rx={0.75 * cell}
              fill="#000000"
            />
          </G>
        ))}
      </Svg>
      <View style={styles.mark}>
        <Svg width={mark} height={mark} viewBox={MARK_VIEW_BOX}>
          <Path
            d={M3_ARROW_PATH}
            fill="none"
            stroke="#ffffff"
            strokeWidth={18}
            strokeLinejoin="round"
          />
          <Path d={M3_ARROW_PATH} fill={PELLMORA_RED} />
        </Svg>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  ground: { backgroundColor: "#ffffff", pointerEvents: "none" },
  mark: {
    position: "absolute",
    inset: 0,
    alignItems: "center",
    justifyContent: "center",
  },
});
