import { Easing } from "react-native-reanimated";

/** Overshoot of expanding pills and swiped rows. */
export const EXPAND_OVERSHOOT = 1.12;
export const EXPAND_RISE_MS = 240;
export const EXPAND_SETTLE_MS = 260;

export const RISE = { duration: EXPAND_RISE_MS, easing: Easing.out(Easing.quad) };
export const SETTLE = { duration: EXPAND_SETTLE_MS, easing: Easing.inOut(Easing.cubic) };
