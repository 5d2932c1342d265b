/*
 * Shows the heading, or how to turn back to the locked bearing. The texts for all states stay
 * mounted on top of each other, and a shared state decides by opacity which of them is seen.
 * Heading, state and number are shared values, so a turn of the phone updates them in worklets
 * without a render of this component.
 */
import { StyleSheet, View } from "react-native";
import Animated, {
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
} from "react-native-reanimated";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import type { M3Colors } from "@/theme/types";
import { DeltaIcon } from "@/ui/icons/DeltaIcon";
import { LiveText } from "@/ui/text/LiveText";
import { ShrinkingText } from "@/ui/text/ShrinkingText";
import { formatBearingText, nextReadout, offCourseDeg, type ReadoutState, STATE } from "./readout";

/** Width of the text inside the ring of ticks. */
const WIDTH = 204;
/**
 * Also the line height of the numbers, and the origin from which the captions below are placed.
 */
const HEIGHT = 64;
const MIN_TEXT_SCALE = 0.7;
const CAPTION = { fontSize: 13, lineHeight: 16, letterSpacing: 1.5 };
/** Smallest size of the captions on the screen, where a small window scales the dial down. */
const MIN_CAPTION_PX = 11;

interface Props {
  heading: SharedValue<number>;
  declinationOffset: SharedValue<number>;
  lockedBearing: SharedValue<number | null>;
  colors: M3Colors;
  dialScale: number;
}

/** The large text in the middle of the dial. */
export function CompassReadout({
  heading,
  declinationOffset,
  lockedBearing,
  colors,
  dialScale,
}: Props) {
  const t = useT();
  // The sum isn't wrapped to 0 to 360 here. The functions that compare it with the lock accept
  // values such as 365 or -5.
  const dialHeading = useDerivedValue(() => heading.get() + declinationOffset.get());
  const state = useSharedValue<ReadoutState>(STATE.UNLOCKED);
  // The next state depends on the present one, because the limits for leaving a state differ from
  // those for entering it. That is why it is kept in a shared value and not derived. Setting it
  // can run the reaction again, so `nextReadout` must return the same state when it is fed its own
  // result.
  useAnimatedReaction(
    () => nextReadout(state.get(), dialHeading.get(), lockedBearing.get()),
    (next) => state.set(next),
  );
  const headingText = useDerivedValue(() => formatBearingText(dialHeading.get()));
  // The side is dropped, since the caption tells it: a heading of 365 with a lock at 350 gives
  // 15°. Without a lock the text is 0°, in a layer that the unlocked state hides.
  const offText = useDerivedValue(() => {
    const locked = lockedBearing.get();
    return `${locked === null ? 0 : Math.round(Math.abs(offCourseDeg(dialHeading.get(), locked)))}°`;
  });

  const asHeading = useAnimatedStyle(() => ({ opacity: state.get() === STATE.UNLOCKED ? 1 : 0 }));
  const onCourse = useAnimatedStyle(() => ({ opacity: state.get() === STATE.ON_COURSE ? 1 : 0 }));
  const around = useAnimatedStyle(() => ({ opacity: state.get() === STATE.TURN_AROUND ? 1 : 0 }));
  const left = useAnimatedStyle(() => ({ opacity: state.get() === STATE.TURN_LEFT ? 1 : 0 }));
  const right = useAnimatedStyle(() => ({ opacity: state.get() === STATE.TURN_RIGHT ? 1 : 0 }));
  // Icon and number are the same for both directions and share one layer; only the captions
  // differ.
  const aside = useAnimatedStyle(() => ({
    opacity: state.get() === STATE.TURN_LEFT || state.get() === STATE.TURN_RIGHT ? 1 : 0,
  }));
  const color = { color: colors.onSurface };
  // The dial is scaled as a whole, so the caption is enlarged beforehand to make up for it. At a
  // scale of 0.55, 13 would shrink to 7.15; the factor of about 1.54 brings it back to 11. From a
  // scale of about 0.85 upwards the factor stays 1.
  const captionScale = Math.max(1, MIN_CAPTION_PX / (CAPTION.fontSize * dialScale));
  const caption = {
    room: captionScale,
    minimumFontScale: MIN_TEXT_SCALE,
    allowFontScaling: false,
    style: {
      fontFamily: Fonts.semiBold,
      fontSize: CAPTION.fontSize * captionScale,
      lineHeight: CAPTION.lineHeight * captionScale,
      letterSpacing: CAPTION.letterSpacing,
      color: colors.onSurfaceVariant,
    },
  };
  // Hidden from screen readers, which get their text from SpokenHeading.
  return (
    <View aria-hidden style={styles.box}>
      <Animated.View style={[styles.layer, asHeading]}>
        <LiveText text={headingText} style={[styles.number, styles.heading, color]} />
      </Animated.View>
      <Animated.View style={[styles.layer, styles.row, aside]}>
        <DeltaIcon size={52} color={colors.onSurface} />
        <LiveText text={offText} style={[styles.number, styles.off, color]} />
      </Animated.View>
      <Animated.View style={[styles.below, left]}>
        <ShrinkingText {...caption}>{t("compass.turnLeft")}</ShrinkingText>
      </Animated.View>
      <Animated.View style={[styles.below, right]}>
        <ShrinkingText {...caption}>{t("compass.turnRight")}</ShrinkingText>
      </Animated.View>
      {(["onCourse", "turnAround"] as const).map((key) => (
        <Animated.View key={key} style={[styles.layer, key === "onCourse" ? onCourse : around]}>
          <ShrinkingText
            room={WIDTH}
            minimumFontScale={MIN_TEXT_SCALE}
            allowFontScaling={false}
            style={[styles.advice, color]}
          >
            {t(`compass.${key}`)}
          </ShrinkingText>
        </Animated.View>
      ))}
    </View>
  );
}

/**
 * The layers fill the same box, while the captions hang 2 below it. The fixed width of the number
 * beside the icon keeps the icon in place when the count of digits changes.
 */
const styles = StyleSheet.create({
  box: { width: WIDTH, height: HEIGHT },
  layer: { ...StyleSheet.absoluteFill, alignItems: "center", justifyContent: "center" },
  row: { flexDirection: "row" },
  number: { fontFamily: Fonts.semiBold, fontSize: 56, lineHeight: HEIGHT, height: HEIGHT },
  heading: { width: WIDTH, textAlign: "center" },
  off: { width: 116, marginLeft: -16, textAlign: "center" },
  below: { position: "absolute", top: HEIGHT + 2, left: 0, right: 0, alignItems: "center" },
  advice: { maxWidth: WIDTH, fontFamily: Fonts.semiBold, fontSize: 36, lineHeight: 43 },
});
