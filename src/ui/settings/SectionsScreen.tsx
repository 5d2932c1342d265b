import { type ComponentRef, type ReactNode, useEffect, useRef } from "react";
import { type ScrollView, StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { SafeAreaView, useSafeAreaInsets } from "react-native-safe-area-context";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FAB_CLEARANCE } from "@/ui/fab/fabLayout";
import { FadeTab } from "@/ui/layout/FadeTab";
import { useSettingsScale } from "./SettingsRowBody";
import { BottomFade, TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";
import { SectionFab, type SectionFabProps } from "./SectionFab";

interface Props extends SectionFabProps {
  title: string;
  /** Shown after the title. */
  control?: ReactNode;
  /** Shown between title and list. */
  intro?: ReactNode;
  /** Filter text; a change scrolls the list to its top. */
  query?: string;
  /** Shows the floating button. */
  hasButton?: boolean;
  /** The list. */
  children: ReactNode;
}

/** Frame of a settings tab with a floating section menu. */
export function SectionsScreen({
  title,
  control,
  intro,
  query,
  hasButton = true,
  onSelect,
  children,
  ...button
}: Props) {
  const colors = useM3Colors();
  const scale = useSettingsScale();
  const { bottom } = useSafeAreaInsets();
  const { scrollY, onScroll } = useScrollEdgeFade();
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  useEffect(() => list.current?.scrollTo({ y: 0, animated: false }), [query]);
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
            {title}
          </Text>
          {control}
        </View>
        {intro}
        <View style={styles.fill}>
          <Animated.ScrollView
            ref={list}
            showsVerticalScrollIndicator={false}
            keyboardShouldPersistTaps="handled"
            onScroll={onScroll}
            scrollEventThrottle={16}
            contentContainerStyle={{ paddingBottom: FAB_CLEARANCE + bottom }}
          >
            {children}
          </Animated.ScrollView>
          <TopFade scrollY={scrollY} />
        </View>
      </SafeAreaView>
      <BottomFade />
      {hasButton && (
        <SectionFab
          {...button}
          onSelect={(section) => {
            onSelect(section);
            list.current?.scrollTo({ y: 0, animated: false });
          }}
        />
      )}
    </FadeTab>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { flexDirection: "row", alignItems: "center", paddingHorizontal: 16, paddingVertical: 8 },
  title: { flex: 1, fontFamily: Fonts.semiBold },
});
