/*
 * Shows a hint encoded with ROT13 until the user presses it, and toggles between both forms from
 * then on. The plain hint comes in as a prop and is encoded for display, so revealing it needs no
 * decoding. Each mount starts hidden.
 */
import { useState } from "react";
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { Text } from "@/ui/text/Text";

/** ROT13; applying it twice gives the original text. */
export function rot13(text: string): string {
  // Only the letters A to Z are replaced, in either case; digits, punctuation and accented letters
  // stay as they are.
  return text.replace(/[a-z]/gi, (letter) => {
    const code = letter.charCodeAt(0);
    // Capitals have the codes 65 to 90 and small letters 97 to 122, so one comparison finds the
    // start of the alphabet and the case is kept.
    const first = code < 97 ? 65 : 97;
    // The remainder wraps the second half round to the first: "y" is 121, so 24 + 13 = 37, 37 % 26
    // = 11, and 97 + 11 gives "l".
    return String.fromCharCode(first + ((code - first + 13) % 26));
  });
}

/** Whether ROT13 changes the text. */
export const isObfuscatable = (text: string): boolean => /[a-z]/i.test(text);

interface Props {
  hint: string;
  backgroundColor: string;
}

/** A hint in ROT13; a press decodes or encodes it. */
export function HintBox({ hint, backgroundColor }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // A hint without such letters looks the same in both states, which is why the line offering to
  // reveal it is left out then.
  const [isClear, setClear] = useState(false);
  return (
    <PlatformPressable
      haptic={hapticTabSwitch}
      accessibilityLabel={
        isClear ? listed([t("geocache.a11y.hideHint"), hint]) : t("geocache.a11y.revealHint")
      }
      accessibilityState={{ expanded: isClear }}
      onPress={() => setClear(!isClear)}
      style={[styles.box, { backgroundColor }]}
    >
      <Text
        style={
          isClear
            ? [styles.clear, { color: colors.onSurface }]
            : [styles.hidden, { color: colors.onSurfaceVariant }]
        }
      >
        {isClear ? hint : rot13(hint)}
      </Text>
      {isObfuscatable(hint) && (
        <Text style={[styles.offer, { color: colors.primary }]}>
          {t(isClear ? "geocache.hideHint" : "geocache.revealHint")}
        </Text>
      )}
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({
  box: { borderRadius: 12, padding: 14, gap: 6 },
  clear: { fontFamily: Fonts.regular, fontSize: 15, lineHeight: 22 },
  hidden: { fontFamily: Fonts.medium, fontSize: 15, lineHeight: 22, letterSpacing: 0.5 },
  offer: { fontFamily: Fonts.medium, fontSize: 12 },
});
