/*
 * Draws a small filled label whose padding, corners and letters grow together with `scale`, while
 * the letter spacing stays at 0.5. The outer view is a single accessible element, so a screen
 * reader gets its label and the optional hint instead of the capitals inside.
 */
import { View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "./Text";

interface Props {
  scale?: number;
  allowFontScaling?: boolean;
  accessibilityHint?: string;
}

export function BetaPill({ scale = 1, allowFontScaling, accessibilityHint }: Props) {
  const colors = useM3Colors();
  return (
    <View
      accessible
      accessibilityLabel="Beta"
      accessibilityHint={accessibilityHint}
      style={{
        backgroundColor: colors.primary,
        borderRadius: 6 * scale,
        paddingHorizontal: 6 * scale,
        paddingVertical: scale,
      }}
    >
      <Text
        allowFontScaling={allowFontScaling}
        style={{
          color: colors.onPrimary,
          fontFamily: Fonts.bold,
          fontSize: 11 * scale,
          lineHeight: 15 * scale,
          letterSpacing: 0.5,
        }}
      >
        BETA
      </Text>
    </View>
  );
}
