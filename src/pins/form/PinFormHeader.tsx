/*
 * Draws a form's title beside a switch, and a caption that unfolds below while the switch is on.
 * The switch is controlled: a press goes to the caller, and the changed prop then starts the tween
 * that drives the caption's height and opacity.
 */
import { StyleSheet, View } from "react-native";
import Animated, { useAnimatedStyle } from "react-native-reanimated";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3Switch } from "@/ui/choice/M3Switch";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { useTween } from "@/ui/useTween";

/**
 * Upper limit for the unfolding, not the caption's real height. Two lines need 2 * 18 + 2 * 6 = 48
 * at the set sizes, so there is room for larger text.
 */
const TEMP_CAPTION_MAX_H = 96;
const UNFOLD = { duration: 180 };

interface Props {
  title: string;
  temporary: boolean;
  onTemporaryChange: (temporary: boolean) => void;
  /** Shown below the switch while it is on. */
  caption?: string;
}

/** Title of a pin form, with the switch for a temporary pin. */
export function PinFormHeader({ title, temporary, onTemporaryChange, caption }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // Runs between 0 and 1. At 0.5 the limit is 48 and the opacity 0.5. The caption stays mounted at
  // 0 so that it can fold away, which is why it is hidden from screen readers by aria-hidden.
  const tempCaptionProgress = useTween(temporary ? 1 : 0, UNFOLD);
  const unfold = useAnimatedStyle(() => ({
    maxHeight: TEMP_CAPTION_MAX_H * tempCaptionProgress.get(),
    opacity: tempCaptionProgress.get(),
  }));
  return (
    <View style={styles.header}>
      <View style={styles.row}>
        <Text role="heading" numberOfLines={1} style={[styles.title, { color: colors.onSurface }]}>
          {title}
        </Text>
        <FaIcon name="trash-can" size={16} color={colors.error} solid />
        <M3Switch
          value={temporary}
          onValueChange={onTemporaryChange}
          accessibilityLabel={t("home.temporary")}
          accessibilityHint={t("home.temporaryHint")}
        />
      </View>
      <Animated.View aria-hidden={!temporary} style={[styles.caption, unfold]}>
        <FaIcon name="clock" size={12} color={colors.error} />
        <Text numberOfLines={2} style={[styles.captionText, { color: colors.error }]}>
          {caption ?? t("home.temporaryCaption")}
        </Text>
      </Animated.View>
    </View>
  );
}

/**
 * The caption needs overflow "hidden": without it, its text would stick out below the animated
 * maximum height.
 */
const styles = StyleSheet.create({
  header: { marginBottom: 16 },
  row: { flexDirection: "row", alignItems: "center", gap: 10 },
  title: { flex: 1, fontFamily: Fonts.semiBold, fontSize: 20, lineHeight: 28 },
  caption: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 6,
    overflow: "hidden",
  },
  captionText: {
    flexShrink: 1,
    fontFamily: Fonts.medium,
    fontSize: 13,
    lineHeight: 18,
    paddingVertical: 6,
  },
});
