/*
 * Lets the user set the heading trim with a slider or reset it to 0. The app store holds the only
 * copy of the value: the slider and the reset button write it through `setHeadingTrim`, and the
 * large number, the sentence below it and the slider's position follow from the stored value.
 * There is no draft or confirm step, so a change takes effect at once.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { M3Slider } from "@/ui/choice/M3Slider";
import { Text } from "@/ui/text/Text";
import { formatTrim } from "./TrimChip";

/**
 * Limits the slider on both sides and labels the ends of its scale, so the two can't disagree.
 */
const MAX_DEG = 10;

/** Corrects a compass that is always off by the same few degrees. */
export function TrimControls() {
  const t = useT();
  const colors = useM3Colors();
  const trim = useAppStore((state) => state.headingTrim);
  const setHeadingTrim = useAppStore((state) => state.setHeadingTrim);
  const isNeutral = trim === 0;
  // The direction is carried by the choice of sentence, so the number goes in without its sign: -4
  // gives the "subtracts" text with `deg` 4.
  const effect = isNeutral
    ? t("headingTrim.neutral")
    : t(trim < 0 ? "headingTrim.subtracts" : "headingTrim.adds", { deg: Math.abs(trim) });
  return (
    <View>
      <Text
        allowFontScaling={false}
        style={[styles.value, { color: isNeutral ? colors.onSurfaceVariant : colors.onSurface }]}
      >
        {formatTrim(trim)}
      </Text>
      <Text style={[styles.effect, { color: colors.onSurfaceVariant }]}>{effect}</Text>
      <M3Slider
        value={trim}
        min={-MAX_DEG}
        max={MAX_DEG}
        onChange={setHeadingTrim}
        accessibilityLabel={t("headingTrim.title")}
        accessibilityValueText={formatTrim(trim)}
      />
      <View aria-hidden style={styles.scale}>
        {[formatTrim(-MAX_DEG), "0", formatTrim(MAX_DEG)].map((mark) => (
          <Text key={mark} style={[styles.mark, { color: colors.onSurfaceVariant }]}>
            {mark}
          </Text>
        ))}
      </View>
      {/* Without a trim it keeps its place, so that nothing below it moves. */}
      <View aria-hidden={isNeutral} style={isNeutral && styles.absent}>
        <PlatformPressable
          disabled={isNeutral}
          accessibilityLabel={t("headingTrim.reset")}
          haptic={hapticTabSwitch}
          onPress={() => setHeadingTrim(0)}
          style={styles.reset}
        >
          <Text style={[styles.resetText, { color: colors.primary }]}>
            {t("headingTrim.reset")}
          </Text>
        </PlatformPressable>
      </View>
    </View>
  );
}

/**
 * `absent` makes the reset button transparent but leaves its space in the layout. Opacity alone
 * blocks neither presses nor screen readers, which is why the button is also disabled and its
 * wrapper hidden from accessibility.
 */
const styles = StyleSheet.create({
  value: { fontFamily: Fonts.semiBold, fontSize: 40, lineHeight: 46, textAlign: "center" },
  effect: {
    fontFamily: Fonts.regular,
    fontSize: 13,
    lineHeight: 18,
    textAlign: "center",
    marginBottom: 16,
  },
  scale: { flexDirection: "row", justifyContent: "space-between" },
  mark: { fontFamily: Fonts.medium, fontSize: 12, lineHeight: 16 },
  reset: {
    alignSelf: "center",
    marginTop: 12,
    paddingHorizontal: 20,
    paddingVertical: 14,
    borderRadius: 24,
  },
  resetText: { fontFamily: Fonts.semiBold, fontSize: 14, lineHeight: 18 },
  absent: { opacity: 0 },
});
