import { type StyleProp, StyleSheet, type TextStyle } from "react-native";
import { getNumberLocale, getTimeLocale, useT } from "@/i18n";
import { formatEndsAtParts } from "@/i18n/relativeTime";
import { Fonts } from "@/theme/fonts";
import type { M3Colors } from "@/theme/types";
import { Text } from "@/ui/text/Text";

interface Props {
  colors: M3Colors;
  expiresAt: number;
  now: number;
  style?: StyleProp<TextStyle>;
}

/** Date and time of a rally's end; nothing once it has passed. */
export function EndsAtStamp({ colors, expiresAt, now, style }: Props) {
  const t = useT();
  if (expiresAt <= now) return null;
  const { date, time } = formatEndsAtParts(expiresAt, now, getNumberLocale(), getTimeLocale());
  return (
    <Text style={[styles.text, { color: colors.onSurfaceVariant }, style]}>
      {t("rally.endsAtStamp", { date, time })}
    </Text>
  );
}

const styles = StyleSheet.create({
  text: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18, textAlign: "center" },
});
