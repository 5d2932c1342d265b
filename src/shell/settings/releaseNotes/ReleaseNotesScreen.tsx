/*
 * Shows the notes of the current release first, then the coming features, the community link and
 * the older releases, in a scroll view under a fixed bar with the "Continue" button. The later
 * sections wait for the deferred mount, so the first render has less to build. The bar reports its
 * measured height, which becomes the bottom padding of the content. Pressing the button stores the
 * read flag and goes back.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { COMMUNITY_URL } from "@/platform/buildSettings";
import { openDiscord } from "@/shell/settings/outsideLinks";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { hapticActionLink } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { useGoBack } from "@/ui/buttons/useGoBack";
import { FaIcon } from "@/ui/icons/FaIcon";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { BottomFade, TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { ThemeBackground } from "@/ui/surface/ThemeBackground";
import { Text } from "@/ui/text/Text";
import { useDeferredMount } from "@/ui/useDeferredMount";
import { COMING_SOON, CURRENT_RELEASE, PREVIOUS_RELEASES } from "./notes";
import { IconNote, Section, SectionHeading } from "./Section";

/** Release notes. Only "Continue" marks them as read. */
export function ReleaseNotesScreen() {
  const t = useT();
  const { top, bottom } = useSafeAreaInsets();
  const { scrollY, onScroll } = useScrollEdgeFade();
  const isSettled = useDeferredMount();
  // The bar lies over the scroll view, so its height must be added as padding, or the last notes
  // would stay hidden behind it. It is 0 until the first layout; a bar of 90 then gives a padding
  // of 90 + 24 = 114.
  const [barHeight, setBarHeight] = useState(0);
  const goBack = useGoBack();

  function finish() {
    // Set before navigating, so the screen that appears next already finds the notes marked as
    // read. Read through getState, as this screen needs the setter but no subscription to the
    // store.
    useAppStore.getState().setHasSeenWhatsNew110(true);
    goBack();
  }
  return (
    <ThemeBackground>
      <Animated.ScrollView
        showsVerticalScrollIndicator={false}
        onScroll={onScroll}
        scrollEventThrottle={16}
        contentContainerStyle={[
          styles.content,
          { paddingTop: top + 16, paddingBottom: barHeight + 24 },
        ]}
      >
        <Section release={CURRENT_RELEASE} />
        {isSettled && (
          <>
            <Section release={COMING_SOON} />
            {COMMUNITY_URL && <Community />}
            <PreviousReleases />
          </>
        )}
      </Animated.ScrollView>
      <TopFade scrollY={scrollY} inset={top} />
      <BottomFade />
      <View
        onLayout={({ nativeEvent }) => setBarHeight(nativeEvent.layout.height)}
        style={[styles.bar, { paddingBottom: bottom + 16 }]}
      >
        <Button title={t("releaseNotes.continue")} onPress={finish} />
      </View>
    </ThemeBackground>
  );
}

/**
 * Card that makes one pressable link of an IconNote. openDiscord returns without doing anything
 * when there is no community URL, so the screen renders this card only with one.
 */
function Community() {
  const t = useT();
  const colors = useM3Colors();
  return (
    <View style={styles.community}>
      <SectionHeading text={t("releaseNotes.communityHeading")} />
      <PlatformPressable
        scrollCancel
        accessibilityRole="link"
        accessibilityLabel={t("settings.joinDiscord")}
        accessibilityHint={t("settings.joinDiscordSubtitle")}
        haptic={hapticActionLink}
        onPress={() => void openDiscord()}
        style={[styles.card, { backgroundColor: colors.surfaceContainer }]}
      >
        <IconNote
          icon="discord"
          iconColor={colors.primary}
          title={t("settings.joinDiscord")}
          description={t("settings.joinDiscordSubtitle")}
          trailing={
            <FaIcon name="up-right-from-square" size={14} color={colors.onSurfaceVariant} solid />
          }
        />
      </PlatformPressable>
    </View>
  );
}

/**
 * Toggle between two hairlines, followed by the older releases while expanded. The open state
 * lives here, so a press renders this part again and not the whole screen; collapsed sections
 * aren't mounted at all. The headings serve as keys and must therefore differ between releases.
 */
function PreviousReleases() {
  const t = useT();
  const colors = useM3Colors();
  const [isExpanded, setExpanded] = useState(false);
  const label = t(isExpanded ? "releaseNotes.hidePrevious" : "releaseNotes.showPrevious");
  // One element used twice, to the left and right of the label; with flex 1 in the styles, both
  // lines share the width that the label leaves.
  const line = <View style={[styles.line, { backgroundColor: colors.outlineVariant }]} />;
  return (
    <>
      <PlatformPressable
        scrollCancel
        accessibilityLabel={label}
        accessibilityState={{ expanded: isExpanded }}
        onPress={() => setExpanded(!isExpanded)}
        style={styles.toggle}
      >
        {line}
        <Text style={[styles.toggleText, { color: colors.primary }]}>{label}</Text>
        {line}
      </PlatformPressable>
      {isExpanded &&
        PREVIOUS_RELEASES.map((release) => <Section key={release.heading} release={release} />)}
    </>
  );
}

/**
 * The bar is pinned to the bottom edge over the content. Its "box-none" lets touches beside the
 * button reach the scroll view beneath, so a drag that starts there still scrolls.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: SETTINGS_GUTTER, gap: 24 },
  community: { gap: 14 },
  card: { padding: 16, borderRadius: 20 },
  toggle: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    minHeight: 48,
    borderRadius: 24,
  },
  line: { flex: 1, height: StyleSheet.hairlineWidth },
  toggleText: { fontFamily: Fonts.medium, fontSize: 14, lineHeight: 20 },
  bar: {
    position: "absolute",
    start: 0,
    end: 0,
    bottom: 0,
    paddingTop: 12,
    paddingHorizontal: SETTINGS_GUTTER,
    pointerEvents: "box-none",
  },
});
