/*
 * Lays out the top row of the geocache finder: a back button, then whatever the screen passes as
 * children, which may include the pill that leads forward. Neither component keeps state; the
 * screen decides where both buttons lead.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { IS_RTL } from "@/i18n/direction";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { BackButton } from "@/ui/buttons/BackButton";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { secondaryBorder } from "@/ui/buttons/secondaryBorder";
import { FaIcon } from "@/ui/icons/FaIcon";
import { FrostedGlass } from "@/ui/surface/FrostedGlass";
import { Text } from "@/ui/text/Text";

interface Props {
  onBack: () => void;
  /** The back button then has a background. */
  overMap: boolean;
  children: ReactNode;
}

export function FinderHeader({ onBack, overMap, children }: Props) {
  // Built once and then placed either bare or inside the glass disc, so both forms share the same
  // handler.
  const back = <BackButton onPress={onBack} />;
  return (
    <View style={styles.header}>
      {overMap ? <FrostedGlass style={styles.disc}>{back}</FrostedGlass> : back}
      {children}
    </View>
  );
}

/** Header button that leads back to the search results or to the map. */
export function ForwardPill({ label, onPress }: { label: string; onPress: () => void }) {
  // The label serves as text and as accessibility label: when the single line is cut off, screen
  // readers still get all of it. The chevron points left in right-to-left layouts, where forward
  // is to the left.
  const colors = useM3Colors();
  return (
    <PlatformPressable
      haptic={hapticTabSwitch}
      accessibilityLabel={label}
      onPress={onPress}
      style={[styles.pill, { backgroundColor: colors.secondaryContainer }, secondaryBorder(colors)]}
    >
      <Text numberOfLines={1} style={[styles.label, { color: colors.onSecondaryContainer }]}>
        {label}
      </Text>
      <FaIcon
        name={IS_RTL ? "chevron-left" : "chevron-right"}
        size={12}
        color={colors.onSecondaryContainer}
        solid
      />
    </PlatformPressable>
  );
}

/**
 * `box-none` lets touches in the gaps of the row pass to the map. A pill radius of 20, half its
 * height, makes the ends round.
 */
const styles = StyleSheet.create({
  header: {
    minHeight: 64,
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    paddingHorizontal: 8,
    pointerEvents: "box-none",
  },
  disc: { borderRadius: 24 },
  pill: {
    height: 40,
    borderRadius: 20,
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    paddingHorizontal: 16,
    marginEnd: 8,
  },
  label: { fontFamily: Fonts.medium, fontSize: 14 },
});
