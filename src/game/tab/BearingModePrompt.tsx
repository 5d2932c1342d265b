/*
 * Full-page question that GuessScreen shows until a bearing model has been chosen. The picker only
 * changes a local draft; the button hands it to chooseBearingModel, which stores the model and
 * marks the choice as made, and that flag takes the prompt away. The button stands in a bar below
 * the scroll view, or beside the title when the window is low.
 */
import { useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import Animated from "react-native-reanimated";
import { chooseBearingModel } from "@/game/settings/bearingModel";
import { BearingModePicker } from "@/game/settings/BearingModePicker";
import { useT } from "@/i18n";
import type { BearingModel } from "@/rules/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors, useThemeEffect } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { LOW_WINDOW_PX } from "@/ui/layout/lowWindow";
import { SafeArea } from "@/ui/layout/SafeArea";
import { useTabBarClearance } from "@/ui/layout/useTabBarClearance";
import { BottomFade, TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";

const GAP = 24;

/** Asks for the scoring model before the first game. */
export function BearingModePrompt() {
  const t = useT();
  const colors = useM3Colors();
  // Stands in for the bar's background when the theme's surface is transparent.
  const { opaqueBackground } = useThemeEffect();
  const clearance = useTabBarClearance();
  const { scrollY, onScroll } = useScrollEdgeFade();
  // Flat is preselected, so the button has a model to confirm from the start; nothing reaches the
  // store before that.
  const [model, setModel] = useState<BearingModel>("flat");
  // In a low window the button scrolls with the content: a bar would cover it.
  const isLow = useWindowDimensions().height < LOW_WINDOW_PX;
  // Built once and placed in one of two spots, never in both.
  const button = (
    <Button title={t("gameMode.chooseRuleConfirm")} onPress={() => chooseBearingModel(model)} />
  );
  return (
    <SafeArea style={styles.fill}>
      <View style={styles.fill}>
        <Animated.ScrollView
          showsVerticalScrollIndicator={false}
          onScroll={onScroll}
          scrollEventThrottle={16}
          contentContainerStyle={[styles.content, isLow && { paddingBottom: clearance + GAP }]}
        >
          <View style={styles.head}>
            <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
              {t("gameMode.chooseRuleTitle")}
            </Text>
            {isLow && button}
          </View>
          <BearingModePicker value={model} onChange={setModel} />
          <Text style={[styles.note, { color: colors.onSurfaceVariant }]}>
            {t("gameMode.chooseRuleChangeLater")}
          </Text>
        </Animated.ScrollView>
        <TopFade scrollY={scrollY} />
        <BottomFade />
      </View>
      {!isLow && (
        <View
          style={[
            styles.bar,
            {
              paddingBottom: clearance + 12,
              backgroundColor: colors.surface === "transparent" ? opaqueBackground : colors.surface,
            },
          ]}
        >
          {button}
        </View>
      )}
    </SafeArea>
  );
}

/**
 * With the bar, the content ends in a padding of 84. In a low window this is replaced by the tab
 * bar clearance plus 24, since no bar then keeps the end of the content clear of the tab bar.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingHorizontal: GAP, paddingTop: 16, paddingBottom: GAP + 60 },
  head: { flexDirection: "row", alignItems: "center", gap: GAP, marginBottom: 16 },
  title: { flex: 1, fontFamily: Fonts.bold, fontSize: 28, lineHeight: 36 },
  note: {
    marginTop: 12,
    fontFamily: Fonts.regular,
    fontSize: 13,
    lineHeight: 18,
    textAlign: "center",
  },
  bar: { paddingHorizontal: GAP, paddingTop: 8 },
});
