import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from "react-native-reanimated";
import { HeadingMark } from "@/compass/dial/HeadingMark";
import { wholeDegrees } from "@/compass/lock/readout";
import { MoonGlyph } from "@/compass/sky/MoonGlyph";
import { SunGlyph } from "@/compass/sky/SunGlyph";
import type { MoonInfo } from "@/geo/sky";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { faintColor } from "@/theme/faintColor";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { LiveText } from "@/ui/text/LiveText";
import { Text } from "@/ui/text/Text";
import { formatDeclination } from "./formatDeclination";
import { stripOffset } from "./stripGeometry";
import { StripTape } from "./StripTape";
import { StripTarget, type StripTargetLook } from "./StripTarget";

/** The ruler, the heading below it and the room for chips above. */
export const COMPASS_STRIP_HEIGHT = 115;
/** Above the ruler, for chips. */
export const COMPASS_STRIP_CHIP_HEADROOM = 45;
const BODY_SIZE = 28;
const MAX_LABEL_SCALE = 1.1;

interface Props {
  /** From the north that the bearings are from, too. */
  heading: SharedValue<number>;
  targetBearing?: SharedValue<number>;
  /** Shows the target's chip at its bearing. */
  target?: StripTargetLook | null;
  /** Those above the horizon. */
  sun?: { bearingDeg: number } | null;
  moon?: { bearingDeg: number; info: MoonInfo } | null;
  showTargetBearing?: boolean;
  /** East positive. */
  declinationDeg?: number | null;
  highDetail?: boolean;
  /** Keeps room for chips, also while there is none. */
  hasHeadroom?: boolean;
}

/** A ruler of headings that slides under a fixed mark, from west to east in every language. */
export function CompassStrip({
  heading,
  targetBearing,
  target,
  sun,
  moon,
  showTargetBearing = false,
  declinationDeg,
  highDetail = false,
  hasHeadroom = false,
}: Props) {
  const { onSurface } = useM3Colors();
  const text = useDerivedValue(() => `${wholeDegrees(heading.get())}°`);
  return (
    <LeftToRight style={[styles.strip, hasHeadroom && styles.withHeadroom]}>
      {sun && (
        <Body heading={heading} bearingDeg={sun.bearingDeg}>
          <SunGlyph size={BODY_SIZE} belowHorizon={false} />
        </Body>
      )}
      {moon && (
        <Body heading={heading} bearingDeg={moon.bearingDeg}>
          <MoonGlyph size={BODY_SIZE} moon={moon.info} belowHorizon={false} />
        </Body>
      )}
      {target && targetBearing && (
        <StripTarget heading={heading} bearing={targetBearing} look={target} />
      )}
      <View>
        <StripTape heading={heading} highDetail={highDetail} />
        <HeadingMark heading={heading} gap={6} style={styles.mark} />
        {showTargetBearing && targetBearing && <TargetBearing bearing={targetBearing} />}
        {declinationDeg != null && <Declination deg={declinationDeg} />}
      </View>
      <LiveText text={text} style={[styles.heading, { color: onSurface }]} />
    </LeftToRight>
  );
}

interface BodyProps {
  heading: SharedValue<number>;
  bearingDeg: number;
  children: ReactNode;
}

function Body({ heading, bearingDeg, children }: BodyProps) {
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: stripOffset(heading.get(), bearingDeg) }],
  }));
  return <Animated.View style={[styles.body, place]}>{children}</Animated.View>;
}

function TargetBearing({ bearing }: { bearing: SharedValue<number> }) {
  const t = useT();
  const colors = useM3Colors();
  const faint = faintColor(colors);
  const text = useDerivedValue(() => `${wholeDegrees(bearing.get())}°`);
  return (
    <View style={[styles.fact, styles.atStart]}>
      <Text maxFontSizeMultiplier={MAX_LABEL_SCALE} style={[styles.word, { color: faint }]}>
        {t("compass.bearingLabel")}
      </Text>
      <LiveText text={text} style={[styles.value, styles.bearing, { color: colors.onSurface }]} />
    </View>
  );
}

function Declination({ deg }: { deg: number }) {
  const t = useT();
  const colors = useM3Colors();
  const faint = faintColor(colors);
  const { magnitude, hemisphere } = formatDeclination(deg);
  return (
    <View style={[styles.fact, styles.atEnd]}>
      <FaIcon name="magnet" size={12} color={faint} solid />
      <Text
        maxFontSizeMultiplier={MAX_LABEL_SCALE}
        style={[styles.value, { color: colors.onSurface }]}
      >
        {magnitude}
      </Text>
      {hemisphere && (
        <Text maxFontSizeMultiplier={MAX_LABEL_SCALE} style={[styles.word, { color: faint }]}>
          {t(`cardinals.${hemisphere}`)}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { alignSelf: "stretch", pointerEvents: "none" },
  withHeadroom: { paddingTop: COMPASS_STRIP_CHIP_HEADROOM },
  body: { position: "absolute", top: 6, left: "50%", marginLeft: -BODY_SIZE / 2 },
  mark: { left: "50%", marginLeft: -8, top: 9 },
  heading: {
    alignSelf: "center",
    width: 60,
    height: 20,
    marginTop: 2,
    textAlign: "center",
    fontFamily: Fonts.semiBold,
    fontSize: 16,
    lineHeight: 20,
  },
  fact: { position: "absolute", top: 32, flexDirection: "row", alignItems: "center", gap: 4 },
  atStart: { left: 0 },
  atEnd: { right: 0 },
  word: { fontFamily: Fonts.medium, fontSize: 12, lineHeight: 15 },
  value: { fontFamily: Fonts.semiBold, fontSize: 12, lineHeight: 15 },
  bearing: { width: 30, height: 15 },
});
