/*
 * Shows one message beside an icon or spinner, with an optional explanation and button below. The
 * row is a single element for screen readers and by default a polite live region, so a changed
 * message is read without moving the focus.
 */
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { Text } from "@/ui/text/Text";

interface Props {
  /** A spinner by default. */
  icon?: GlyphName;
  message: string;
  /**
   * Stands outside the live region, so it isn't part of the announcement.
   */
  detail?: string | undefined;
  /** Set if the message was announced already; then it is no live region. */
  isAnnounced?: boolean;
  /**
   * Spread into the button, so its keys must be names of `Button` props.
   */
  action?: { title: string; onPress: () => void } | undefined;
}

/** A status text with an optional action. */
export function StatusLine({ icon, message, detail, isAnnounced = false, action }: Props) {
  const colors = useM3Colors();
  return (
    <View style={styles.column}>
      <View
        accessible
        aria-live={isAnnounced ? "off" : "polite"}
        aria-label={message}
        style={styles.row}
      >
        {icon ? (
          <FaIcon name={icon} size={16} color={colors.onSurfaceVariant} solid />
        ) : (
          <M3Spinner size={20} strokeWidth={3} />
        )}
        <Text style={[styles.message, { color: colors.onSurfaceVariant }]}>{message}</Text>
      </View>
      {detail !== undefined && (
        <Text style={[styles.detail, { color: colors.onSurfaceVariant }]}>{detail}</Text>
      )}
      {action && <Button variant="secondary" {...action} />}
    </View>
  );
}

/**
 * `flex: 1` gives the message the width left by the icon, so that long texts wrap instead of
 * running out of the row.
 */
const styles = StyleSheet.create({
  column: { gap: 12 },
  row: { flexDirection: "row", alignItems: "center", gap: 10 },
  detail: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  message: { flex: 1, fontFamily: Fonts.medium, fontSize: 15, lineHeight: 20 },
});
