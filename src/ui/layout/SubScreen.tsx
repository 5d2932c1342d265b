/*
 * Lays out a header row above a content area that takes the remaining height. The safe area covers
 * only the top and the sides, so content reaches the lower edge of the window and has to allow for
 * the bottom inset itself. The caller owns the scroll offset, which is only passed on to the top
 * fade.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import type { SharedValue } from "react-native-reanimated";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { BackButton } from "@/ui/buttons/BackButton";
import { BottomFade, TopFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";
import { SafeArea } from "./SafeArea";
import { useColumn } from "./useColumn";

interface Props {
  title: string;
  /** Scroll offset of the content, for the fade below the title. */
  scrollY: SharedValue<number>;
  children: ReactNode;
  /** Drawn over the content and its fades. */
  floating?: ReactNode;
}

/** Full screen with a back button and a title. */
export function SubScreen({ title, scrollY, children, floating }: Props) {
  const colors = useM3Colors();
  const column = useColumn();
  // The top fade shares the content's box and so begins below the header. The bottom fade and
  // `floating` sit outside the safe area, so its padding doesn't move them and floating controls
  // must mind the insets themselves.
  return (
    <View style={[styles.fill, { backgroundColor: colors.surface }]}>
      <SafeArea style={styles.fill}>
        <View style={[column, styles.header]}>
          <BackButton />
          <Text
            role="heading"
            numberOfLines={1}
            style={[styles.title, { color: colors.onSurface }]}
          >
            {title}
          </Text>
        </View>
        <View style={styles.fill}>
          {children}
          <TopFade scrollY={scrollY} />
        </View>
      </SafeArea>
      <BottomFade />
      {floating}
    </View>
  );
}

/**
 * The title takes the width left by the back button, so a long one is cut instead of overflowing.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { flexDirection: "row", alignItems: "center", gap: 4, padding: 8 },
  title: { flex: 1, fontFamily: Fonts.semiBold, fontSize: 22, lineHeight: 28 },
});
