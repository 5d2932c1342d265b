/*
 * Reads and sets the direction through React Native's `I18nManager`, and reloads the app through
 * Expo.
 */
import { reloadAppAsync } from "expo";
import { I18nManager } from "react-native";
import type { LayoutDirection } from "./types";

export const layoutDirection: LayoutDirection = {
  isRtl: () => I18nManager.isRTL,
  setRtl(rtl) {
    I18nManager.allowRTL(rtl);
    I18nManager.forceRTL(rtl);
  },
  reloadApp: () => reloadAppAsync("layout direction"),
};
