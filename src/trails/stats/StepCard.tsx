/*
 * Draws the request to count steps in its two forms, a full card and a small chip. Both write the
 * same collapsed flag in the app store, the card setting it and the chip clearing it, but neither
 * reads it: whoever renders them picks the form. The card also leaves its message and main action
 * to the caller.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

/**
 * The caller words the message and the button together with what a press does, so the three must
 * be changed as a set: a button that offers to open the settings needs an `onPress` that does so.
 */
interface Props {
  message: string;
  button: string;
  onPress: () => void;
}

/** Asks for the permission to count steps. "Not now" collapses it into `StepChip` for all trails. */
export function StepCard({ message, button, onPress }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // Selects the setter alone, so a change of the flag doesn't by itself render the card again.
  const setCollapsed = useAppStore((state) => state.setStepsPromptCollapsed);
  return (
    <View style={[styles.card, { backgroundColor: colors.surfaceContainerHighest }]}>
      <View style={styles.head}>
        <FaIcon name="shoe-prints" size={14} color={colors.primary} solid />
        <Text style={[styles.title, { color: colors.onSurface }]}>{t("trail.steps.title")}</Text>
      </View>
      <Text style={[styles.message, { color: colors.onSurfaceVariant }]}>{message}</Text>
      <View style={styles.buttons}>
        <View style={styles.button}>
          <Button
            variant="secondary"
            scale={0.75}
            title={t("common.notNow")}
            scrollCancel
            onPress={() => setCollapsed(true)}
          />
        </View>
        <View style={styles.button}>
          <Button scale={0.75} title={button} scrollCancel onPress={onPress} />
        </View>
      </View>
    </View>
  );
}

/** Opens the card again. */
export function StepChip() {
  const t = useT();
  const colors = useM3Colors();
  // The same setter as in the card. Clearing the flag brings the card back only where the parent
  // chooses between the two by that flag.
  const setCollapsed = useAppStore((state) => state.setStepsPromptCollapsed);
  return (
    <PlatformPressable
      accessibilityLabel={t("trail.steps.title")}
      scrollCancel
      style={styles.chip}
      onPress={() => setCollapsed(false)}
    >
      <FaIcon name="shoe-prints" size={12} color={colors.primary} solid />
      <Text style={[styles.title, { color: colors.primary }]}>{t("trail.steps.title")}</Text>
    </PlatformPressable>
  );
}

/**
 * Colours are missing here because they come from the theme at render time. Card and chip share
 * `title`, each with its own colour, and `flex: 1` gives the two buttons equal widths.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 16, padding: 12, gap: 8 },
  head: { flexDirection: "row", alignItems: "center", gap: 8 },
  title: { fontFamily: Fonts.semiBold, fontSize: 14, lineHeight: 20 },
  message: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
  buttons: { flexDirection: "row", gap: 8 },
  button: { flex: 1 },
  chip: { flexDirection: "row", alignItems: "center", gap: 6, paddingHorizontal: 8 },
});
