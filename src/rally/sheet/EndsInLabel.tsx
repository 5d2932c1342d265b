import type { StyleProp, TextStyle } from "react-native";
import { getNumberLocale, getTimeLocale, useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { endsIn } from "./endsIn";

interface Props {
  expiresAt: number;
  now: number;
  color: string;
  /** Adds the day and time of the end. */
  showEndTime?: boolean;
  style?: StyleProp<TextStyle>;
}

/** Tells when a rally ends. */
export function EndsInLabel({ expiresAt, now, color, showEndTime = false, style }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const locales = showEndTime ? { date: getNumberLocale(), time: getTimeLocale() } : null;
  const ends = endsIn(expiresAt, now, t, locales);
  return (
    <Text style={[{ fontFamily: Fonts.medium, color }, style]}>
      {ends ? (
        <>
          {ends.before}
          <Text
            style={{ fontFamily: Fonts.bold, color: ends.isSoon ? colors.error : colors.primary }}
          >
            {ends.value}
          </Text>
          {ends.after}
        </>
      ) : (
        t("rally.expired")
      )}
    </Text>
  );
}
