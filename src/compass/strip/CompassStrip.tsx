/*
 * Draws the compass as a horizontal ruler under a fixed mark, with the heading in digits below and
 * chips for the sun, the moon and the target. The heading arrives as a shared value from which the
 * tape, the sun, the moon and the digits derive their position or text, so turning the phone needs
 * no React render for them. Positions count from the strip's middle, where the mark stands. The
 * layout stays left to right in every language; only the side that counts as the strip's end
 * changes.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from "react-native-reanimated";
import { HeadingMark } from "@/compass/dial/HeadingMark";
import { formatBearingText } from "@/compass/lock/readout";
import { MoonGlyph } from "@/compass/sky/MoonGlyph";
import { SunGlyph } from "@/compass/sky/SunGlyph";
import type { MoonInfo } from "@/geo/sky";
import { useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { faintColor } from "@/theme/faintColor";
import { Fonts } from "@/theme/fonts";
import type { M3Colors } from "@/theme/types";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { LiveText } from "@/ui/text/LiveText";
import { Text } from "@/ui/text/Text";
import { formatDeclination } from "./formatDeclination";
import { stripOffset } from "./stripGeometry";
import { StripTape } from "./StripTape";
import { StripTarget } from "./StripTarget";

/** The ruler, the heading below it and the room for chips above. */
export const COMPASS_STRIP_HEIGHT = 115;
/** Above the ruler, for chips. */
export const COMPASS_STRIP_CHIP_HEADROOM = 45;
/**
 * Placed 6 below the strip's top, a body ends at 34, which leaves 11 up to the ruler at 45.
 */
const STRIP_BODY_CHIP_SIZE = 28;
/**
 * Limits how far the system's font size enlarges the small labels: 12 grows to 13.2 at most.
 */
const MAX_LABEL_SCALE = 1.1;

interface Props {
  /** From true or magnetic north, as all bearings. */
  heading: SharedValue<number>;
  colors: M3Colors;
  /**
   * Checked for being there, not for its number: a shared value that holds 0 is still truthy, so a
   * target due north is shown.
   */
  targetBearing?: SharedValue<number>;
  /** Shows the target's chip at its bearing. */
  showTargetChip?: boolean;
  targetIconName?: GlyphName;
  /** Photo that covers the glyph once it has loaded. */
  targetAvatarUri?: string | undefined;
  targetDimmed?: boolean;
  targetChipBg?: string;
  targetChipFg?: string;
  /** Only while above the horizon, like the moon. */
  sunOnStrip?: { bearingDeg: number } | null | undefined;
  /**
   * The caller decides by the altitude. Null leaves the moon out, and what is passed is drawn in
   * the form for above the horizon.
   */
  moonOnStrip?: { bearingDeg: number; info: MoonInfo } | null | undefined;
  showTargetBearing?: boolean;
  /** East positive. */
  declinationDeg?: number | null;
  /**
   * Adds ticks at every 2 degrees between those at every 10.
   */
  highDetail?: boolean;
  /** Reserves room above the ruler for the chip, the sun and the moon. */
  chipHeadroom?: boolean;
  /** Width at the strip's end that other controls cover; no label is placed there. */
  coveredEnd?: number;
}

/** A ruler of headings that slides under a fixed mark, from west to east in every language. */
export function CompassStrip({
  heading,
  colors,
  targetBearing,
  showTargetChip = false,
  targetIconName,
  targetAvatarUri,
  targetDimmed = false,
  targetChipBg,
  targetChipFg,
  sunOnStrip,
  moonOnStrip,
  showTargetBearing = false,
  declinationDeg,
  highDetail = false,
  chipHeadroom = true,
  coveredEnd = 0,
}: Props) {
  // Recalculated on the UI thread as the heading changes; `LiveText` takes the shared value
  // itself, so this component doesn't render for it.
  const text = useDerivedValue(() => formatBearingText(heading.get()));
  // In a right-to-left language the strip's end is its left side, so `coveredEnd` shifts the
  // target's bearing there; otherwise it shifts the declination at the right. The moon comes after
  // the sun and covers it where they meet.
  return (
    <LeftToRight style={[styles.strip, chipHeadroom && styles.withHeadroom]}>
      {sunOnStrip && (
        <Body heading={heading} bearingDeg={sunOnStrip.bearingDeg}>
          <SunGlyph size={STRIP_BODY_CHIP_SIZE} belowHorizon={false} />
        </Body>
      )}
      {moonOnStrip && (
        <Body heading={heading} bearingDeg={moonOnStrip.bearingDeg}>
          <MoonGlyph size={STRIP_BODY_CHIP_SIZE} moon={moonOnStrip.info} belowHorizon={false} />
        </Body>
      )}
      {showTargetChip && targetBearing && targetIconName && targetChipBg && targetChipFg && (
        <StripTarget
          heading={heading}
          bearing={targetBearing}
          iconName={targetIconName}
          avatarUri={targetAvatarUri}
          chipBg={targetChipBg}
          chipFg={targetChipFg}
          haloColor={colors.primary}
          dimmed={targetDimmed}
        />
      )}
      <View>
        <StripTape heading={heading} colors={colors} highDetail={highDetail} />
        <HeadingMark heading={heading} colors={colors} gap={6} style={styles.mark} />
        {showTargetBearing && targetBearing && (
          <View style={[styles.fact, { left: IS_RTL ? coveredEnd : 0 }]}>
            <TargetBearing bearing={targetBearing} colors={colors} />
          </View>
        )}
        {declinationDeg != null && (
          <View style={[styles.fact, { right: IS_RTL ? 0 : coveredEnd }]}>
            <Declination deg={declinationDeg} colors={colors} />
          </View>
        )}
      </View>
      <LiveText text={text} style={[styles.heading, { color: colors.onSurface }]} />
    </LeftToRight>
  );
}

interface BodyProps {
  heading: SharedValue<number>;
  bearingDeg: number;
  children: ReactNode;
}

/**
 * The style centres the child on the middle of the strip, and `stripOffset` gives the shift from
 * there. The bearing is a plain number, so only a change of it needs a render.
 */
function Body({ heading, bearingDeg, children }: BodyProps) {
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: stripOffset(heading.get(), bearingDeg) }],
  }));
  return <Animated.View style={[styles.body, place]}>{children}</Animated.View>;
}

interface TargetBearingProps {
  bearing: SharedValue<number>;
  colors: M3Colors;
}

function TargetBearing({ bearing, colors }: TargetBearingProps) {
  const t = useT();
  const faint = faintColor(colors);
  // Follows the target on the UI thread, while the word beside it changes only with the language.
  const text = useDerivedValue(() => formatBearingText(bearing.get()));
  return (
    <>
      <Text maxFontSizeMultiplier={MAX_LABEL_SCALE} style={[styles.word, { color: faint }]}>
        {t("compass.bearingLabel")}
      </Text>
      <LiveText text={text} style={[styles.value, styles.bearing, { color: colors.onSurface }]} />
    </>
  );
}

/**
 * A declination of 0 gets here too, as the caller leaves out only null and undefined. `hemisphere`
 * can be empty, and then the magnitude stands alone.
 */
function Declination({ deg, colors }: { deg: number; colors: M3Colors }) {
  const t = useT();
  const faint = faintColor(colors);
  const { magnitude, hemisphere } = formatDeclination(deg);
  return (
    <>
      <FaIcon name="magnet" size={12} color={faint} solid />
      <Text
        maxFontSizeMultiplier={MAX_LABEL_SCALE}
        style={[styles.value, { color: colors.onSurface }]}
      >
        {magnitude}
      </Text>
      {hemisphere && (
        <Text maxFontSizeMultiplier={MAX_LABEL_SCALE} style={[styles.word, { color: faint }]}>
          {t(hemisphere)}
        </Text>
      )}
    </>
  );
}

/**
 * The heights have to add up to `COMPASS_STRIP_HEIGHT`: 45 of headroom, 48 of tape, 2 of margin
 * and 20 of digits make 115. `body` is placed from the strip's top edge and ignores the padding,
 * so without headroom it would lie on the ruler. The fixed width of the digits keeps them from
 * shifting as they change.
 */
const styles = StyleSheet.create({
  strip: { alignSelf: "stretch", pointerEvents: "none" },
  withHeadroom: { paddingTop: COMPASS_STRIP_CHIP_HEADROOM },
  body: { position: "absolute", top: 6, left: "50%", marginLeft: -STRIP_BODY_CHIP_SIZE / 2 },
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
  word: { fontFamily: Fonts.medium, fontSize: 12, lineHeight: 15 },
  value: { fontFamily: Fonts.semiBold, fontSize: 12, lineHeight: 15 },
  bearing: { width: 30, height: 15 },
});
