/** The effects that can be asked for; a device plays the nearest it has, or nothing. */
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

/** Plays an effect at once. Nobody waits for it, and a failure is nobody's concern. */
export type FireHaptic = (effect: HapticEffect) => void;
