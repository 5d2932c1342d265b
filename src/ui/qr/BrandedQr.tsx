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
        {finders.map(({ col, row }) => (
          <QrFinder key={`${col} ${row}`} col={col} row={row} cell={cell} />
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

interface FinderProps {
  /** Position of the finder's top left corner, in modules. */
  col: number;
  row: number;
  /** Size of a module. */
  cell: number;
}

/** One of the three squares by which a scanner finds the code. */
function QrFinder({ col, row, cell }: FinderProps) {
  return (
    <G>
      <Rect
        x={(col + 0.5) * cell}
        y={(row + 0.5) * cell}
        width={6 * cell}
        height={6 * cell}
        rx={cell}
        fill="none"
        stroke="#000000"
        strokeWidth={cell}
      />
      <Rect
        x={(col + 2) * cell}
        y={(row + 2) * cell}
        width={3 * cell}
        height={3 * cell}
        rx={0.75 * cell}
        fill="#000000"
      />
    </G>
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
