/*
 * Frames one recorded GPS log as a card with a title, a summary and a row of buttons. The texts
 * come from logTexts and the buttons from the parent, so the card holds no state and starts no
 * action.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import type { GpsLogInfo } from "@/location/gpsLog/logs";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { logSummary, logTitle } from "./logTexts";

interface Props {
  log: GpsLogInfo;
  /**
   * Changes nothing but the border, which takes the primary colour during a replay.
   */
  isPlaying: boolean;
  /** Buttons. */
  children: ReactNode;
}

/** A recorded log and what can be done with it. */
export function LogCard({ log, isPlaying, children }: Props) {
  // The title serves as the group's accessible name too, which tells a screen reader whose buttons
  // follow.
  const colors = useM3Colors();
  return (
    <View
      role="group"
      aria-label={logTitle(log)}
      style={[
        styles.card,
        {
          backgroundColor: colors.surfaceContainer,
          borderColor: isPlaying ? colors.primary : colors.outlineVariant,
        },
      ]}
    >
      <Text style={[styles.title, { color: colors.onSurface }]}>{logTitle(log)}</Text>
      <Text style={[styles.summary, { color: colors.onSurfaceVariant }]}>{logSummary(log)}</Text>
      <View style={styles.buttons}>{children}</View>
    </View>
  );
}

/**
 * The buttons wrap, since their number and labels are up to the parent.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 16, borderWidth: 1, padding: 16, gap: 4 },
  title: { fontFamily: Fonts.semiBold, fontSize: 16, lineHeight: 22 },
  summary: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  buttons: { flexDirection: "row", flexWrap: "wrap", gap: 8, marginTop: 8 },
});
