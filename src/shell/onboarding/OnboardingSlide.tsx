import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/Button";
import { Text } from "@/ui/Text";
import { ArrowNavIllustration } from "./ArrowNavIllustration";
import { DropPinIllustration } from "./DropPinIllustration";
import type { Slide } from "./slides";
import { TapNavigateIllustration } from "./TapNavigateIllustration";

const ILLUSTRATIONS = {
  "arrow-nav": ArrowNavIllustration,
  "drop-pin": DropPinIllustration,
  "tap-navigate": TapNavigateIllustration,
};

interface Props {
  slide: Slide;
  isLast: boolean;
  onNext: () => void;
}

export function OnboardingSlide({ slide, isLast, onNext }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const Illustration = ILLUSTRATIONS[slide.illustration];
  return (
    <View style={styles.slide}>
      <View style={styles.illustration} aria-hidden importantForAccessibility="no-hide-descendants">
        <Illustration />
      </View>
      <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
        {t(slide.titleKey)}
      </Text>
      <Text style={[styles.description, { color: colors.onSurfaceVariant }]}>
        {t(slide.descriptionKey)}
      </Text>
      <Button title={t(isLast ? "onboarding.getStarted" : "onboarding.next")} onPress={onNext} />
    </View>
  );
}

const styles = StyleSheet.create({
  slide: { flex: 1, width: "100%", maxWidth: 480, alignSelf: "center", paddingHorizontal: 24 },
  illustration: {
    flex: 1,
    minHeight: 0,
    overflow: "hidden",
    alignItems: "center",
    justifyContent: "flex-end",
    paddingBottom: 40,
  },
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
