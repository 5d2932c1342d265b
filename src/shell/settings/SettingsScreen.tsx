import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { SafeAreaView, useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { FAB_CLEARANCE } from "@/ui/layout/fabMetrics";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FadeTab } from "@/ui/layout/FadeTab";
import { BottomFade, TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { useSettingsScale } from "@/ui/settings/SettingsRowBody";
import { Text } from "@/ui/text/Text";
import { AppearanceSection } from "./AppearanceSection";
import { GeneralSection } from "./GeneralSection";
import { PinsSection } from "./PinsSection";
import { VersionLine } from "./VersionLine";

export function SettingsScreen() {
  const t = useT();
  const colors = useM3Colors();
  const scale = useSettingsScale();
  const { bottom } = useSafeAreaInsets();
  const { scrollY, onScroll } = useScrollEdgeFade();
  return (
    <FadeTab>
      <SafeAreaView edges={["top", "left", "right"]} style={styles.fill}>
        <Text
          role="heading"
          style={[
            styles.title,
            { color: colors.onSurface, fontSize: 28 * scale, lineHeight: 36 * scale },
          ]}
        >
          {t("settings.title")}
        </Text>
        <View style={styles.fill}>
          <Animated.ScrollView
            showsVerticalScrollIndicator={false}
            onScroll={onScroll}
            scrollEventThrottle={16}
            contentContainerStyle={{ paddingBottom: FAB_CLEARANCE + bottom }}
          >
            <GeneralSection />
            <PinsSection />
            <AppearanceSection />
            <VersionLine />
          </Animated.ScrollView>
          <TopFade scrollY={scrollY} />
        </View>
      </SafeAreaView>
      <BottomFade />
    </FadeTab>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  title: { paddingHorizontal: 16, paddingVertical: 12, fontFamily: Fonts.semiBold },
});
