import { type ComponentRef, useRef, useState } from "react";
import { type ScrollView, StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { SafeAreaView, useSafeAreaInsets } from "react-native-safe-area-context";
import { type Section, SectionFab } from "@/pins/fab/SectionFab";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FAB_CLEARANCE } from "@/ui/layout/fabMetrics";
import { FadeTab } from "@/ui/layout/FadeTab";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { useSettingsScale } from "@/ui/settings/SettingsRowBody";
import { SettingsSection } from "@/ui/settings/SettingsSection";
import { BottomFade, TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";
import { SECTIONS } from "./sections";

/** Switches, simulated states and logs for those who build the app. */
export function DevScreen() {
  const colors = useM3Colors();
  const scale = useSettingsScale();
  const { bottom } = useSafeAreaInsets();
  const { scrollY, onScroll } = useScrollEdgeFade();
  const [chosen, setChosen] = useState<Section | null>(null);
  const list = useRef<ComponentRef<typeof ScrollView>>(null);

  function choose(section: Section | null) {
    setChosen(section);
    list.current?.scrollTo({ y: 0, animated: false });
  }
  return (
    <FadeTab>
      <SafeAreaView edges={["top", "left", "right"]} style={styles.fill}>
        <View style={styles.header}>
          <Text
            role="heading"
            style={[
              styles.title,
              { color: colors.onSurface, fontSize: 28 * scale, lineHeight: 36 * scale },
            ]}
          >
            Developer
          </Text>
          <Text style={[styles.legend, { color: colors.onSurfaceVariant }]}>
            Chips marked * and switches' "Default" are the shipping value
          </Text>
        </View>
        <View style={styles.fill}>
          <Animated.ScrollView
            ref={list}
            showsVerticalScrollIndicator={false}
            onScroll={onScroll}
            scrollEventThrottle={16}
            contentContainerStyle={{ paddingBottom: FAB_CLEARANCE + bottom }}
          >
            {SECTIONS.filter((section) => !chosen || section === chosen).map((section) => (
              <SettingsSection key={section.icon} group={section.group} />
            ))}
          </Animated.ScrollView>
          <TopFade scrollY={scrollY} />
        </View>
      </SafeAreaView>
      <BottomFade />
      <SectionFab
        sections={SECTIONS}
        all={{ label: "All Developer", icon: "code" }}
        active={chosen}
        onSelect={choose}
      />
    </FadeTab>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { paddingHorizontal: SETTINGS_GUTTER, paddingVertical: 8 },
  title: { fontFamily: Fonts.semiBold },
  legend: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
});
