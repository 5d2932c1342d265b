/*
 * Lays out one onboarding slide: a picture, a title, a description and a button. The slide's data
 * selects the picture and the texts, while the parent decides what the button does.
 */
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { Text } from "@/ui/text/Text";
import { ArrowNavIllustration } from "./ArrowNavIllustration";
import { DropPinIllustration } from "./DropPinIllustration";
import { FittedIllustration } from "./FittedIllustration";
import type { Slide } from "./slides";
import { TapNavigateIllustration } from "./TapNavigateIllustration";

/**
 * The keys must cover the values of a slide's `illustration`, which is looked up here without a
 * fallback.
 */
const ILLUSTRATIONS = {
  "arrow-nav": ArrowNavIllustration,
  "drop-pin": DropPinIllustration,
  "tap-navigate": TapNavigateIllustration,
};

/** In landscape windows lower than this, the illustration is beside the text. */
const LOW_WINDOW_PX = 500;

interface Props {
  slide: Slide;
  /**
   * Changes only the button's label; the parent has to pass the matching onNext.
   */
  isLast: boolean;
  onNext: () => void;
}

export function OnboardingSlide({ slide, isLast, onNext }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const Illustration = ILLUSTRATIONS[slide.illustration];
  const { width, height } = useWindowDimensions();
  // A window of 800 × 400 goes side by side. One of 900 × 600 is high enough to stay stacked, and
  // one of 400 × 450 isn't wider than high.
  const isLandscape = width > height && height < LOW_WINDOW_PX;
  return (
    <View style={[styles.slide, isLandscape && styles.landscape]}>
      <View style={styles.illustration}>
        <FittedIllustration>
          <Illustration />
        </FittedIllustration>
      </View>
      <View style={isLandscape && styles.beside}>
        <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
          {t(slide.titleKey)}
        </Text>
        <Text style={[styles.description, { color: colors.onSurfaceVariant }]}>
          {t(slide.descriptionKey)}
        </Text>
        <Button title={t(isLast ? "onboarding.getStarted" : "onboarding.next")} onPress={onNext} />
      </View>
    </View>
  );
}

/**
 * Stacked, the texts keep their own height and the picture gets the rest. Side by side, both have
 * flex 1: at the full 800, the padding of 48 and the gap of 24 leave 364 for each.
 */
const styles = StyleSheet.create({
  slide: { flex: 1, width: "100%", maxWidth: 480, alignSelf: "center", paddingHorizontal: 24 },
  // The padding leaves room for the logo.
  illustration: { flex: 1, minHeight: 0, paddingTop: 68, paddingBottom: 40 },
  landscape: { flexDirection: "row", maxWidth: 800, gap: 24 },
  beside: { flex: 1, justifyContent: "center" },
  title: { fontFamily: Fonts.bold, fontSize: 28, lineHeight: 36, textAlign: "center" },
  description: {
    fontFamily: Fonts.regular,
    fontSize: 16,
    lineHeight: 24,
    textAlign: "center",
    marginTop: 12,
    marginBottom: 32,
  },
});
