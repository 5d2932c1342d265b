/*
 * Lays out a scrolling page for one choice: description, notice, cards and explanations, in this
 * order. It holds no selection; the cards that the caller passes in carry the checked state and
 * the press handlers. The two text components are exported so that other settings screens share
 * the same type styles.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { Text } from "@/ui/text/Text";

interface Props {
  /**
   * Heads the page and also names the radio group for screen readers.
   */
  title: string;
  description?: string;
  /** Between the description and the choices. */
  notice?: ReactNode;
  /** `RadioCard`s. */
  children: ReactNode;
  /** Explanations below the cards. */
  below?: ReactNode;
}

/** Settings screen with one choice between a few cards. */
export function ChoiceScreen({ title, description, notice, children, below }: Props) {
  return (
    <ScrollingSubScreen title={title} style={styles.content}>
      {description && <Paragraph text={description} />}
      {notice}
      <View role="radiogroup" aria-label={title} style={styles.cards}>
        {children}
      </View>
      {below}
    </ScrollingSubScreen>
  );
}

export function Paragraph({ text }: { text: string }) {
  const colors = useM3Colors();
  return <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>{text}</Text>;
}

export function ExplainerHeading({ text }: { text: string }) {
  const colors = useM3Colors();
  return (
    <Text role="heading" style={[styles.heading, { color: colors.onSurface }]}>
      {text}
    </Text>
  );
}

/**
 * The gaps apply only between children that exist, so a page without `notice` or `below` has no
 * hole in it.
 */
const styles = StyleSheet.create({
  content: { paddingTop: 4, paddingHorizontal: SETTINGS_GUTTER, gap: 16 },
  cards: { gap: 12 },
  text: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  heading: { marginTop: 8, fontFamily: Fonts.semiBold, fontSize: 18, lineHeight: 24 },
});
