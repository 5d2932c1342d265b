/*
 * Top row of the tab: logo, optional content in the middle, and a pill with the trophy count that
 * opens the trophies page. The logo carries the page title for screen readers.
 */
import { useRouter } from "expo-router";
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { useEarnedTrophies } from "@/game/trophies/useEarnedTrophies";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { PellmoraLogo } from "@/ui/icons/PellmoraLogo";
import { Text } from "@/ui/text/Text";

/** Wordmark and trophies button, with children in between. */
export function GuessHeader({ children }: { children: ReactNode }) {
  const t = useT();
  const colors = useM3Colors();
  const router = useRouter();
  // Handed whole to the translation, so its field names must match the placeholders of
  // trophies.counter.
  const trophies = useEarnedTrophies();
  // GuessScreen passes false when its toggle does not belong here; then no middle view is made,
  // and the row pushes logo and pill to its two ends.
  return (
    <View style={styles.row}>
      <PellmoraLogo accessibilityLabel={t("a11y.guess.pageTitle")} />
      {children && <View style={styles.between}>{children}</View>}
      <PlatformPressable
        haptic={hapticTabSwitch}
        accessibilityLabel={t("trophies.title")}
        onPress={() => router.push("/trophies")}
        style={[styles.pill, { backgroundColor: colors.surfaceContainerHigh }]}
      >
        <FaIcon name="trophy" size={16} color={colors.primary} solid />
        <Text style={[styles.count, { color: colors.onSurface }]}>
          {t("trophies.counter", trophies)}
        </Text>
      </PlatformPressable>
    </View>
  );
}

/**
 * The middle takes the free width with a margin of 24 on either side. The pill's radius is half
 * its height, which makes its ends round.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 44,
    flexDirection: "row",
    flexWrap: "wrap",
    alignItems: "center",
    justifyContent: "space-between",
  },
  between: { flex: 1, marginHorizontal: 24 },
  pill: {
    height: 40,
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    paddingHorizontal: 16,
    borderRadius: 20,
  },
  count: { fontFamily: Fonts.medium, fontSize: 14, lineHeight: 20 },
});
