/** Haptic effects. A device plays the closest one it supports, or none. */
export const HAPTIC = {
  LIGHT: "light",
  SOFT: "soft",
  SELECTION: "selection",
  MEDIUM: "medium",
  HEAVY: "heavy",
  RIGID: "rigid",
  SUCCESS: "success",
  WARNING: "warning",
  ERROR: "error",
  CLOCK_TICK: "clockTick",
  CONTEXT_CLICK: "contextClick",
  EFFECT_TICK: "effectTick",
  EFFECT_CLICK: "effectClick",
  EFFECT_DOUBLE_CLICK: "effectDoubleClick",
  EFFECT_HEAVY_CLICK: "effectHeavyClick",
  CONFIRM: "confirm",
  REJECT: "reject",
  GESTURE_START: "gestureStart",
  GESTURE_END: "gestureEnd",
  TOGGLE_ON: "toggleOn",
  TOGGLE_OFF: "toggleOff",
  SEGMENT_TICK: "segmentTick",
  KEYBOARD_TAP: "keyboardTap",
  LONG_PRESS: "longPress",
  SOFT_TICK: "softTick",
} as const;

export type HapticEffect = (typeof HAPTIC)[keyof typeof HAPTIC];

/** Plays an effect without waiting for it. Errors are ignored. */
export type FireHaptic = (effect: HapticEffect) => void;
