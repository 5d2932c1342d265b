/*
 * Shows one line of text that follows the verdict: a running count while dots are missing,
 * otherwise the message for how the round ended. Only a successful end also gets an icon, a larger
 * font and the success colour.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { CELL_COUNT } from "./domeGeometry";
import { useInk } from "./useInk";
import type { Verdict } from "./verdict";

/**
 * Has a key for each verdict except "playing", which returns before the lookup. A new verdict
 * needs an entry here, or the lookup no longer compiles.
 */
const ENDINGS = {
  nearMetal: "compass.calibrateDomeHintMetal",
  keepGoing: "compass.calibrateDomeHintKeepGoing",
  covered: "compass.calibrateDomeCovered",
  calibrated: "compass.calibrateDomeDone",
} as const;

/** Progress of the calibration: dots lit so far, then the result or what is still to be done. */
export function GameStatus({ verdict, litCount }: { verdict: Verdict; litCount: number }) {
  const t = useT();
  const ink = useInk();
  if (verdict === "playing") {
    return (
      <Text style={[styles.text, { color: ink.text }]}>
        {t("compass.calibrateDomeProgress", { lit: litCount, total: CELL_COUNT })}
      </Text>
    );
  }
  const isWon = verdict === "calibrated";
  // In night mode GREEN and the text colour are the same, so the icon and the larger font have to
  // mark the success.
  const color = isWon ? ink.GREEN : ink.text;
  return (
    <View style={styles.row}>
      {isWon && <FaIcon name="circle-check" size={18} color={color} solid />}
      <Text role="status" style={[styles.text, { color }, isWon && styles.won]}>
        {t(ENDINGS[verdict])}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "center", justifyContent: "center", gap: 8 },
  text: { fontFamily: Fonts.medium, fontSize: 15, lineHeight: 20, textAlign: "center" },
  won: { fontFamily: Fonts.semiBold, fontSize: 17, lineHeight: 22 },
});
