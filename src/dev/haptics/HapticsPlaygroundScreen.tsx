/*
 * Lists the haptic effects in titled groups and plays one when its button is tapped. The groups
 * are a static table of constant names; the screen looks each name up in HAPTIC and hands the
 * effect to an EffectButton, which derives its label from the name and fires the effect.
 */
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { fireHaptic, HAPTIC, type HapticEffect } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { Text } from "@/ui/text/Text";

/**
 * Tying the names to the keys of HAPTIC makes a misspelt or removed constant a compile error in
 * the table below.
 */
type ConstantName = keyof typeof HAPTIC;

/**
 * The title doubles as the React key of its group, so it must be unique among the families.
 */
interface Family {
  title: string;
  subtitle: string;
  effects: readonly ConstantName[];
}

/**
 * The order here is the order on screen. A constant added to HAPTIC shows up once it is listed in
 * a family, and a name may occur just once within a family because it is the key of its button.
 */
const FAMILIES: readonly Family[] = [
  {
    title: "Impact (Expo Haptics)",
    subtitle: "Textured bumps. The original family.",
    effects: ["LIGHT", "MEDIUM", "HEAVY", "RIGID", "SOFT"],
  },
  {
    title: "Selection & Notification",
    subtitle: "Picker tick and multi-pulse alert patterns.",
    effects: ["SELECTION", "SUCCESS", "WARNING", "ERROR"],
  },
  {
    title: "Knock-class (Android)",
    subtitle: "Sharp, crisp effects. iOS falls back to closest impact.",
    effects: ["CONFIRM", "REJECT", "GESTURE_START", "GESTURE_END", "TOGGLE_ON", "TOGGLE_OFF"],
  },
  {
    title: "Effect & Tick",
    subtitle: "Clicks and short ticks.",
    effects: [
      "EFFECT_CLICK",
      "EFFECT_DOUBLE_CLICK",
      "EFFECT_HEAVY_CLICK",
      "EFFECT_TICK",
      "CLOCK_TICK",
      "CONTEXT_CLICK",
      "SEGMENT_TICK",
    ],
  },
  {
    title: "System",
    subtitle: "Classic Android system haptics.",
    effects: ["KEYBOARD_TAP", "LONG_PRESS"],
  },
];

/** Turns "EFFECT_CLICK" into "Effect Click". */
function labelOf(name: ConstantName): string {
  // "GESTURE_START" splits into "GESTURE" and "START"; each keeps its first letter and lowers the
  // rest, giving "Gesture Start". A name without an underscore, such as "LIGHT", becomes "Light".
  return name
    .split("_")
    .map((word) => word[0] + word.slice(1).toLowerCase())
    .join(" ");
}

/** Plays every haptic effect of the platform. */
export function HapticsPlaygroundScreen() {
  const colors = useM3Colors();
  // Shared by the note and the subtitles so that they stay in the same muted colour.
  const secondary = { color: colors.onSurfaceVariant };
  return (
    <ScrollingSubScreen title="Haptics Playground" style={styles.content}>
      <Text style={[styles.note, secondary]}>
        Tap any button to feel the effect. Bypasses the Haptic Profile setting so Off-mode users can
        still audition.
      </Text>
      {FAMILIES.map(({ title, subtitle, effects }) => (
        <View key={title}>
          <Text role="heading" style={[styles.title, { color: colors.primary }]}>
            {title}
          </Text>
          <Text style={[styles.subtitle, secondary]}>{subtitle}</Text>
          <View style={styles.buttons}>
            {effects.map((name) => (
              <EffectButton key={name} name={name} effect={HAPTIC[name]} />
            ))}
          </View>
        </View>
      ))}
    </ScrollingSubScreen>
  );
}

/**
 * The accessibility label names the button for a screen reader, so the raw constant below the
 * label is hidden from it and remains a visual hint for developers.
 */
function EffectButton({ name, effect }: { name: ConstantName; effect: HapticEffect }) {
  const colors = useM3Colors();
  const label = labelOf(name);
  return (
    <PlatformPressable
      scrollCancel
      accessibilityLabel={`Test ${label} haptic`}
      onPress={() => fireHaptic(effect)}
      style={[styles.button, { backgroundColor: colors.surfaceContainerHigh }]}
    >
      <Text style={[styles.label, { color: colors.onSurface }]}>{label}</Text>
      <Text aria-hidden style={[styles.constant, { color: colors.onSurfaceVariant }]}>
        HAPTIC.{name}
      </Text>
    </PlatformPressable>
  );
}

/**
 * Buttons wrap into rows and start from a minimum width of 120; flexGrow then shares out the space
 * left in a row, so widths can differ between rows.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: SETTINGS_GUTTER, gap: 24 },
  note: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  title: { fontFamily: Fonts.semiBold, fontSize: 16, lineHeight: 22 },
  subtitle: { marginTop: 2, fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
  buttons: { flexDirection: "row", flexWrap: "wrap", gap: 8, marginTop: 12 },
  button: {
    flexGrow: 1,
    minWidth: 120,
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderRadius: 16,
  },
  label: { fontFamily: Fonts.semiBold, fontSize: 15, lineHeight: 20 },
  constant: { fontFamily: Fonts.regular, fontSize: 11, lineHeight: 15 },
});
