import { memo } from "react";
import { StyleSheet, type TextStyle } from "react-native";
import Animated from "react-native-reanimated";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { useDial } from "./DialContext";
import { polar } from "./geometry";
import { northColor } from "./northColor";

const BOX_SIZE = 36;
const LABEL_RADIUS = 168;

const CARDINALS = [
  { id: "n", angle: 0 },
  { id: "e", angle: 90 },
  { id: "s", angle: 180 },
  { id: "w", angle: 270 },
] as const;
const MAJOR_ANGLES = [30, 60, 120, 150, 210, 240, 300, 330];

/** The letters and numbers around the dial, which stay upright while it turns. */
export const DialLabels = memo(function DialLabels() {
  const t = useT();
  const colors = useM3Colors();
  return (
    <>
      {CARDINALS.map(({ id, angle }) => (
        <DialLabel
          key={id}
          label={t(`cardinals.${id}`)}
          angle={angle}
          style={[styles.cardinal, { color: angle === 0 ? northColor(colors) : colors.onSurface }]}
        />
      ))}
      {MAJOR_ANGLES.map((angle) => (
        <DialLabel
          key={angle}
          label={String(angle)}
          angle={angle}
          style={[styles.major, { color: colors.onSurface }]}
        />
      ))}
    </>
  );
});

interface LabelProps {
  label: string;
  angle: number;
  radius?: number;
  style: TextStyle | TextStyle[];
}

function DialLabel({ label, angle, radius = LABEL_RADIUS, style }: LabelProps) {
  const { upright } = useDial();
  const { x, y } = polar(angle, radius);
  return (
    <Animated.View
      aria-hidden
      style={[styles.box, { left: x - BOX_SIZE / 2, top: y - BOX_SIZE / 2 }, upright]}
    >
      <Text allowFontScaling={false} selectable={false} style={style}>
        {label}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  box: {
    position: "absolute",
    width: BOX_SIZE,
    height: BOX_SIZE,
    alignItems: "center",
    justifyContent: "center",
  },
  cardinal: { fontFamily: Fonts.bold, fontSize: 22, lineHeight: 28 },
  major: { fontFamily: Fonts.bold, fontSize: 13, lineHeight: 16 },
});
