/*
 * Plays each effect through one of two libraries: impacts, notifications and the selection effect
 * go to Expo, the rest to `trigger`. The two tables decide the route, so an effect added to
 * neither ends up at `trigger`.
 */
import * as Haptics from "expo-haptics";
import { trigger } from "react-native-haptic-feedback";
import type { FireHaptic, HapticEffect } from "./types";

const IMPACTS = {
  light: Haptics.ImpactFeedbackStyle.Light,
  soft: Haptics.ImpactFeedbackStyle.Soft,
  medium: Haptics.ImpactFeedbackStyle.Medium,
  heavy: Haptics.ImpactFeedbackStyle.Heavy,
  rigid: Haptics.ImpactFeedbackStyle.Rigid,
} as const;

const NOTIFICATIONS = {
  success: Haptics.NotificationFeedbackType.Success,
  warning: Haptics.NotificationFeedbackType.Warning,
  error: Haptics.NotificationFeedbackType.Error,
} as const;

/**
 * Narrows the effect's type, so that the table can be indexed with it.
 */
function isOneOf<T extends object>(table: T, effect: PropertyKey): effect is keyof T {
  return effect in table;
}

/**
 * Being async, it turns an error that `trigger` throws at once into a rejection, which the `catch`
 * in `fireHaptic` covers too.
 */
async function play(effect: HapticEffect): Promise<void> {
  if (isOneOf(IMPACTS, effect)) return Haptics.impactAsync(IMPACTS[effect]);
  if (isOneOf(NOTIFICATIONS, effect)) return Haptics.notificationAsync(NOTIFICATIONS[effect]);
  if (effect === "selection") return Haptics.selectionAsync();
  // "soft" is the lightest effect and also works on phones without system haptics for it.
  trigger(effect === "softTick" ? "soft" : effect, {
    enableVibrateFallback: true,
    ignoreAndroidSystemSettings: true,
  });
}

export const fireHaptic: FireHaptic = (effect) => {
  play(effect).catch(() => {});
};
