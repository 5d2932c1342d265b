import { StyleSheet, View } from "react-native";
import Svg, { Path } from "react-native-svg";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";

/** Outline of a map pin in a 384 × 512 box; its tip is the middle of the lower edge. */
const PIN_PATH =
  "M 192 0 A 192 192 0 0 1 384 192 C 384 279 267 433 216 499 A 30 30 0 0 1 168 499 C 117 433 0 279 0 192 A 192 192 0 0 1 192 0 Z M 192 128 A 64 64 0 1 0 192 256 A 64 64 0 1 0 192 128 Z";

export type CrosshairGlyph = "crosshairs" | "location-dot" | "circle";

/** Width of the halo in px. */
const HALO = 2;
/** Two strokes of this opacity together are as dark as the text shadow of the other glyphs. */
const HALO_OPACITY = 1 - Math.sqrt(0.55);
const BOX = { width: 384, height: 511 };
/** Units of the path per `size`. */
const UNITS = 512;

interface Props {
  size: number;
  glyph?: CrosshairGlyph;
}

/** Icon at the centre of a map, with a dark halo that sets it off from any background. */
export function CrosshairIcon({ size, glyph = "crosshairs" }: Props) {
  const { primary } = useM3Colors();
  if (glyph !== "location-dot") {
    return (
      <FaIcon
        name={glyph}
        size={size}
        color={primary}
        solid={glyph !== "circle"}
        style={styles.halo}
      />
    );
  }
  const unit = UNITS / size;
  const margin = HALO * unit;
  return (
    <View style={styles.withoutHalo}>
      <Svg
        width={BOX.width / unit + 2 * HALO}
        height={BOX.height / unit + 2 * HALO}
        viewBox={`${-margin} ${-margin} ${BOX.width + 2 * margin} ${BOX.height + 2 * margin}`}
      >
        {[2 * HALO, HALO].map((width) => (
          <Path
            key={width}
            d={PIN_PATH}
            fill="none"
            stroke="#000000"
            strokeOpacity={HALO_OPACITY}
            strokeWidth={width * unit}
            strokeLinejoin="round"
          />
        ))}
        <Path d={PIN_PATH} fill={primary} fillRule="evenodd" />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  halo: {
    textShadowColor: "rgba(0,0,0,0.45)",
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: HALO,
  },
  /** Takes the halo out of the layout, so that the pin's tip is the lower edge. */
  withoutHalo: { margin: -HALO },
});
