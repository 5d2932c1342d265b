/*
 * Shows one field strength as a line of text near the bottom of the screen. The ref's changes
 * cause no render, so a timer reads it and stores the finished text.
 */
import { type RefObject, useEffect, useState } from "react";
import { StyleSheet } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { useTabBarClearance } from "@/ui/layout/useTabBarClearance";
import { Text } from "@/ui/text/Text";

const READ_EVERY_MS = 500;

/** The field's strength as it is measured, for developers and therefore in English. */
export function MagneticStrength({ strengthUt }: { strengthUt: RefObject<number | null> }) {
  const colors = useM3Colors();
  const bottom = useTabBarClearance();
  const [text, setText] = useState("— µT");
  // State holds the formatted text and not the number. If the reading moves from 48.31 to 48.34,
  // the text stays "48.3 µT" and React has no change to show.
  useEffect(() => {
    const timer = setInterval(
      () => setText(strengthUt.current === null ? "— µT" : `${strengthUt.current.toFixed(1)} µT`),
      READ_EVERY_MS,
    );
    return () => clearInterval(timer);
  }, [strengthUt]);
  return <Text style={[styles.strength, { bottom, color: colors.onSurfaceVariant }]}>{text}</Text>;
}

const styles = StyleSheet.create({
  strength: {
    position: "absolute",
    start: 24,
    marginBottom: 12,
    pointerEvents: "none",
    fontFamily: Fonts.semiBold,
    fontSize: 14,
    fontVariant: ["tabular-nums"],
  },
});
