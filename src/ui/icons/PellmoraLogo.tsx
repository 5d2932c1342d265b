/*
 * Draws the wordmark from a letter, an arrow in place of the second letter and the remaining
 * letters, with an optional beta pill beside it. Screen readers meet the word as one header with
 * the given label, because its pieces are hidden from them. With both beta flags, the row is
 * wrapped in a pressable that opens a dialog whose visibility is kept here.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { PELLMORA_RED } from "@/geo/brandColors";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { hapticActionLink } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { BetaTesterDialog } from "@/ui/dialog/BetaTesterDialog";
import { BetaPill } from "@/ui/text/BetaPill";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { Text } from "@/ui/text/Text";
import { M3Arrow } from "./M3Arrow";

interface Props {
  accessibilityLabel: string;
  showBeta?: boolean;
  /** With `showBeta`: a press on the wordmark opens a dialog about the beta. */
  betaInfoOnPress?: boolean;
}

/** The wordmark. It is always laid out left to right and ignores the system's font scale. */
export function PellmoraLogo({ accessibilityLabel, showBeta, betaInfoOnPress }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const [infoVisible, setInfoVisible] = useState(false);
  // Both flags are needed: `betaInfoOnPress` without `showBeta` gives neither a press nor a hint.
  const pressable = Boolean(showBeta && betaInfoOnPress);
  // Given to both the word and the pill. It is undefined without a press action, so that screen
  // readers don't promise one.
  const hint = pressable ? t("beta.a11yHint") : undefined;

  const letters = [styles.letters, { color: colors.onSurface }];
  // Built before the branch, so the plain and the pressable wordmark share the same content.
  const row = (
    <LeftToRight style={styles.row}>
      <View
        style={styles.word}
        accessible
        accessibilityRole="header"
        accessibilityLabel={accessibilityLabel}
        accessibilityHint={hint}
      >
        <Text allowFontScaling={false} style={letters} aria-hidden>
          P
        </Text>
        <View style={styles.arrow} aria-hidden>
          <M3Arrow size={16} color={PELLMORA_RED} />
        </View>
        <Text allowFontScaling={false} style={letters} aria-hidden>
          llmora
        </Text>
      </View>
      {showBeta && <BetaPill allowFontScaling={false} accessibilityHint={hint} />}
    </LeftToRight>
  );
  // Hooks must stay above this return; otherwise their number would change when the flags do.
  if (!pressable) return row;
  // The dialog is a sibling of the pressable, not a child, so it isn't part of the wordmark's
  // press target.
  return (
    <>
      <PlatformPressable
        hitSlop={{ top: 10, bottom: 10, left: 8, right: 8 }}
        haptic={hapticActionLink}
        onPress={() => setInfoVisible(true)}
      >
        {row}
      </PlatformPressable>
      <BetaTesterDialog visible={infoVisible} onDismiss={() => setInfoVisible(false)} />
    </>
  );
}

/**
 * The word aligns its parts at the top, so margins place the arrow: 16 px high and 12 px down, it
 * ends at 28 of the 36 px line. The negative side margins draw the letters closer to it.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: "row",
    alignItems: "center",
    alignSelf: "flex-start",
    gap: 8,
  },
  word: { flexDirection: "row", alignItems: "flex-start" },
  letters: { fontFamily: Fonts.semiBold, fontSize: 28, lineHeight: 36 },
  arrow: { marginTop: 12, marginLeft: -2, marginRight: -1 },
});
