import { useEffect } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from "react-native-reanimated";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { useTween } from "@/ui/useTween";
import { useInk } from "./useInk";

/** Raise of the phone's top edge for each ring of the dome, the innermost first. */
const STEPS = [
  { raisedDeg: 0, textKey: "compass.calibrateDomeStep1" },
  { raisedDeg: 30, textKey: "compass.calibrateDomeStep2" },
  { raisedDeg: 60, textKey: "compass.calibrateDomeStep3" },
  { raisedDeg: 85, textKey: "compass.calibrateDomeStep4" },
] as const;

/** The current step as a text and an animation; null after the last one. */
export function StepGuide({ step }: { step: number | null }) {
  const t = useT();
  const ink = useInk();
  const current = step ?? STEPS.length;
  return (
    <View style={styles.guide}>
      <ModelPhone raisedDeg={STEPS[step ?? STEPS.length - 1]!.raisedDeg} />
      <View style={step !== null && styles.words}>
        <View aria-hidden style={styles.numbers}>
          {STEPS.map(({ textKey }, index) => (
            <View
              key={textKey}
              style={[
                styles.number,
                index === current && { backgroundColor: ink.accent },
                index < current && { backgroundColor: ink.GREEN },
                index > current && [styles.later, { borderColor: ink.text }],
              ]}
            >
              {index < current ? (
                <FaIcon name="check" size={12} color={ink.onAccent} solid />
              ) : (
                <Text
                  style={[styles.digit, { color: index === current ? ink.onAccent : ink.text }]}
                >
                  {index + 1}
                </Text>
              )}
            </View>
          ))}
        </View>
        {step !== null && (
          <Text aria-live="polite" style={[styles.text, { color: ink.text }]}>
            {t(STEPS[step]!.textKey)}
          </Text>
        )}
      </View>
    </View>
  );
}

const TURN_MS = 6000;
const RAISE = { duration: 600 };
/** Angle at which the animated phone is seen from above, as if it lay on a table. */
const VIEW_DEG = 62;

/** An animated phone that shows how to turn the real one. */
function ModelPhone({ raisedDeg }: { raisedDeg: number }) {
  const ink = useInk();
  const turn = useSharedValue(0);
  const raised = useTween(raisedDeg, RAISE);
  useEffect(() => {
    turn.set(withRepeat(withTiming(360, { duration: TURN_MS, easing: Easing.linear }), -1));
    return () => cancelAnimation(turn);
  }, [turn]);
  const pose = useAnimatedStyle(() => ({
    transform: [
      { perspective: 400 },
      { rotateX: `${VIEW_DEG}deg` },
      { rotateZ: `${turn.get()}deg` },
      { rotateX: `${-raised.get()}deg` },
    ],
  }));
  return (
    <View aria-hidden style={styles.stage}>
      <View style={[styles.table, { borderColor: ink.text }]} />
      <Animated.View style={[styles.phone, { backgroundColor: ink.text }, styles.back, pose]} />
      <Animated.View
        style={[
          styles.phone,
          { borderColor: ink.text, backgroundColor: ink.accent },
          styles.screen,
          pose,
        ]}
      />
    </View>
  );
}

const STAGE = 92;
const PHONE = { width: 34, height: 62 };
const TABLE = 84;

const styles = StyleSheet.create({
  guide: { flexDirection: "row", alignItems: "center", gap: 16 },
  words: { flex: 1, gap: 8, minHeight: 86 },
  numbers: { flexDirection: "row", gap: 8 },
  number: {
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: "center",
    justifyContent: "center",
  },
  later: { borderWidth: 1, opacity: 0.5 },
  digit: { fontFamily: Fonts.semiBold, fontSize: 13, lineHeight: 16 },
  text: { fontFamily: Fonts.medium, fontSize: 14, lineHeight: 18 },
  stage: { width: STAGE, height: STAGE, alignItems: "center", justifyContent: "center" },
  table: {
    position: "absolute",
    width: TABLE,
    height: TABLE,
    borderRadius: TABLE / 2,
    borderWidth: 1,
    borderStyle: "dashed",
    opacity: 0.4,
    transform: [{ rotateX: `${VIEW_DEG}deg` }],
  },
  phone: { position: "absolute", ...PHONE, borderRadius: 6 },
  back: { opacity: 0.45 },
  screen: { borderWidth: 2, backfaceVisibility: "hidden" },
});
