/*
 * Lays out the aiming stage as a scrolling column with the button fixed below it. The header and
 * banners are at the top and the texts at the bottom; the room between them is left for the arrow,
 * which the parent draws on top, or for the obstacle. The two layout callbacks report where the
 * texts are, so that the parent can fit the arrow between them. In a low window the column takes
 * one half of a row and the obstacle the other. The view keeps no state of its own about the
 * guess.
 */
import type { ReactNode } from "react";
import { type LayoutChangeEvent, ScrollView, StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { useWhyNoPosition } from "@/location/useWhyNoPosition";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { BackButton } from "@/ui/buttons/BackButton";
import { Button } from "@/ui/buttons/Button";
import { Text } from "@/ui/text/Text";

interface Props {
  name: string;
  /** Current warnings. */
  banners: ReactNode;
  /** Why nobody can aim now, such as a missing compass; shown in place of the arrow. */
  obstacle: ReactNode;
  /**
   * Without a position the button keeps its "lock in" label, because holding still wouldn't help;
   * a status text gives the reason instead.
   */
  hasPosition: boolean;
  /**
   * Affects the button's label, not whether it can be pressed. `GuessRound` also passes true when
   * there is an obstacle, so nobody is asked to hold steady without a compass.
   */
  isSteady: boolean;
  /**
   * The single condition that enables the button.
   */
  canLock: boolean;
  onLock: () => void;
  /** Texts stand beside the arrow. */
  isLow: boolean;
  /**
   * Measures the header together with the banners, so it fires again when a banner changes their
   * height.
   */
  onTopLayout: (event: LayoutChangeEvent) => void;
  onTextsLayout: (event: LayoutChangeEvent) => void;
}

/** Texts and the button while the user aims; `GuessRound` draws the arrow. */
export function AimView(props: Props) {
  const t = useT();
  const colors = useM3Colors();
  const { hasPosition, isSteady, isLow } = props;
  const whyNoPosition = useWhyNoPosition("gameMode.waitingForGps");
  return (
    <View style={[styles.fill, isLow && styles.row]}>
      <View style={styles.fill}>
        <ScrollView
          alwaysBounceVertical={false}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={styles.content}
        >
          <View onLayout={props.onTopLayout}>
            <View style={styles.header}>
              <BackButton />
              <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
                {t("gameMode.guessTitle")}
              </Text>
            </View>
            {props.banners}
          </View>
          <View style={styles.middle}>{!isLow && props.obstacle}</View>
          <View onLayout={props.onTextsLayout} style={styles.texts}>
            <Text
              numberOfLines={2}
              style={[styles.name, { color: colors.primary }, isLow && styles.smallName]}
            >
              {props.name}
            </Text>
            {!props.obstacle && (
              <Text style={[styles.prompt, { color: colors.onSurfaceVariant }]}>
                {t("gameMode.aimPrompt")}
              </Text>
            )}
            {!hasPosition && (
              <Text role="status" style={[styles.prompt, { color: colors.onSurfaceVariant }]}>
                {whyNoPosition}
              </Text>
            )}
          </View>
        </ScrollView>
        <View style={styles.button}>
          <Button
            title={t(isSteady || !hasPosition ? "gameMode.lockIn" : "gameMode.holdSteady")}
            disabled={!props.canLock}
            onPress={props.onLock}
          />
        </View>
      </View>
      {isLow && <View style={[styles.fill, styles.middle]}>{props.obstacle}</View>}
    </View>
  );
}

/**
 * `content` is at least as tall as the scroll view and `middle` takes the spare height, which
 * pushes the texts down to the button. If the texts need more than the window has, `middle`
 * shrinks to its content and the column scrolls.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: "row" },
  content: { flexGrow: 1 },
  header: { flexDirection: "row", alignItems: "center", gap: 4, padding: 8 },
  title: { flex: 1, fontFamily: Fonts.semiBold, fontSize: 22, lineHeight: 28 },
  middle: { flexGrow: 1, alignItems: "center", justifyContent: "center" },
  texts: { alignItems: "center", gap: 8, paddingHorizontal: 24 },
  name: { fontFamily: Fonts.bold, fontSize: 30, lineHeight: 38, textAlign: "center" },
  smallName: { fontSize: 24, lineHeight: 30 },
  prompt: { fontFamily: Fonts.regular, fontSize: 15, lineHeight: 21, textAlign: "center" },
  button: { paddingHorizontal: 24, paddingTop: 20, paddingBottom: 16 },
});
