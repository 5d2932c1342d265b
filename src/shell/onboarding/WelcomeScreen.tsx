/*
 * Runs the onboarding as one screen with an index into the list of slides. The button and swipes
 * change the index, from which the slide, the dots and the announcement follow. Finishing only
 * sets a flag in the store; the surrounding layout watches it and redirects.
 */
import { useEffect, useRef, useState } from "react";
import { PanResponder, StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { DIR } from "@/i18n/direction";
import { ignoreSecondTap } from "@/platform/doubleTap";
import { announce } from "@/platform/screenReader";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { PellmoraLogo } from "@/ui/icons/PellmoraLogo";
import { SafeArea } from "@/ui/layout/SafeArea";
import { CookieBackground } from "@/ui/surface/CookieBackground";
import { Text } from "@/ui/text/Text";
import { OnboardingSlide } from "./OnboardingSlide";
import { isSwipe, ONBOARDING_SLIDES, slideAfterSwipe } from "./slides";

export function WelcomeScreen() {
  const t = useT();
  const colors = useM3Colors();
  const [index, setIndex] = useState(0);
  const [paused, setPaused] = useState(false);
  // The index must stay within the list: next is offered only before the last slide, and
  // slideAfterSwipe has to return a valid index.
  const slide = ONBOARDING_SLIDES[index]!;
  const isLast = index === ONBOARDING_SLIDES.length - 1;

  // Used by both Skip and the last slide's button. The background is paused first, since this
  // screen is about to be left.
  function finish() {
    setPaused(true);
    useAppStore.getState().completeOnboarding();
  }

  function next() {
    // The next slide has its button in the same area, where a second tap could skip a slide or
    // finish.
    ignoreSecondTap();
    setIndex(index + 1);
  }

  // Created once and kept for the life of the screen, so its callbacks see only values of the
  // first render.
  const [swipes] = useState(() =>
    PanResponder.create({
      // Claims the touch only after a movement that counts as a swipe, so taps still reach the
      // button.
      onMoveShouldSetPanResponder: (_, { dx, dy }) => isSwipe(dx, dy),
      // Needs the updater form: a captured index would still be 0 on the third slide.
      onPanResponderRelease: (_, { dx }) => setIndex((from) => slideAfterSwipe(from, dx, DIR)),
    }),
  );

  // Starts at the current index, so the first slide isn't announced. It also keeps the effect
  // silent when only `t` has changed.
  const announced = useRef(index);
  useEffect(() => {
    if (announced.current === index) return;
    announced.current = index;
    announce(`${t(slide.titleKey)}. ${t(slide.descriptionKey)}`);
  }, [index, slide, t]);

  return (
    <SafeArea bottom style={[styles.screen, { backgroundColor: colors.surface }]}>
      <CookieBackground color={colors.surfaceContainerHigh} paused={paused} />
      <View style={styles.logo} pointerEvents="none" aria-hidden>
        <PellmoraLogo accessibilityLabel="Pellmora" />
      </View>
      <View style={styles.top}>
        {!isLast && (
          <PlatformPressable onPress={finish} style={styles.skip}>
            <Text style={[styles.skipText, { color: colors.onSurfaceVariant }]}>
              {t("onboarding.skip")}
            </Text>
          </PlatformPressable>
        )}
      </View>
      <View style={styles.slide} {...swipes.panHandlers}>
        <OnboardingSlide slide={slide} isLast={isLast} onNext={isLast ? finish : next} />
      </View>
      <View style={styles.dots} aria-hidden>
        {ONBOARDING_SLIDES.map(({ titleKey }, dot) => (
          <View
            key={titleKey}
            style={[
              styles.dot,
              dot === index
                ? { width: 24, backgroundColor: colors.primary }
                : { width: 8, backgroundColor: colors.outline },
            ]}
          />
        ))}
      </View>
    </SafeArea>
  );
}

/**
 * The logo and the top row come before the slide, so without zIndex the slide would be drawn over
 * them and could take the presses on Skip.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, overflow: "hidden" },
  logo: { position: "absolute", top: 72, start: 24, zIndex: 1 },
  // In a low window, the slide's texts reach under this row and the dots.
  top: {
    height: 48,
    flexDirection: "row",
    justifyContent: "flex-end",
    paddingHorizontal: 12,
    zIndex: 1,
  },
  skip: { height: 48, paddingHorizontal: 12, justifyContent: "center", borderRadius: 24 },
  skipText: { fontFamily: Fonts.medium, fontSize: 14 },
  slide: { flex: 1 },
  dots: {
    flexDirection: "row",
    justifyContent: "center",
    gap: 8,
    paddingVertical: 24,
    pointerEvents: "none",
  },
  dot: { height: 8, borderRadius: 4 },
});
