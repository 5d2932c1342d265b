/*
 * Maps the app's events to haptic effects and plays them as the stored profile allows. The event
 * functions are built once, when the module loads, each from a pair of effects, but they read the
 * profile at every call, so a changed setting applies to the next event. The platform's own
 * function is exported as well; it bypasses the profile, which lets a preview play even when
 * haptics are off.
 */
import { fireHaptic } from "@/platform/haptics";
import { HAPTIC, type HapticEffect } from "@/platform/haptics/types";
import { useAppStore } from "@/store/appStore";

export { fireHaptic } from "@/platform/haptics";
export { HAPTIC, type HapticEffect } from "@/platform/haptics/types";

/** Haptic effect of each app event. */
export const HAPTIC_TIERS = {
  CARDINAL_STANDARD: HAPTIC.EFFECT_CLICK,
  CARDINAL_TEXTURED: HAPTIC.EFFECT_CLICK,
  MAJOR_TICK_STANDARD: HAPTIC.EFFECT_CLICK,
  MAJOR_TICK_TEXTURED: HAPTIC.EFFECT_CLICK,
  MINOR_TICK: HAPTIC.SOFT_TICK,
  ULTRA_MINOR_TICK: HAPTIC.SOFT_TICK,
  PIN_SWEEP: HAPTIC.MEDIUM,
  ON_BEARING: HAPTIC.EFFECT_CLICK,
  INTERFERENCE: HAPTIC.MEDIUM,
  NORTH_TOGGLE: HAPTIC.EFFECT_CLICK,
  LOCK_BUTTON: HAPTIC.EFFECT_CLICK,
  TAB_SWITCH: HAPTIC.EFFECT_CLICK,
  CATEGORY_PICK: HAPTIC.SOFT_TICK,
  GROUP_TAB: HAPTIC.EFFECT_TICK,
  ACTION_LINK: HAPTIC.LIGHT,
  TARGET_DOT_ALIGN: HAPTIC.SOFT,
  ARRIVAL: HAPTIC.SUCCESS,
  TRAIL_FOLLOW_ENGAGED: HAPTIC.EFFECT_DOUBLE_CLICK,
  TRAIL_OFF_TRAIL: HAPTIC.WARNING,
  SWIPE_THRESHOLD: HAPTIC.EFFECT_TICK,
} as const;

/** Minimum time between two ticks; callers drop those that come sooner. */
export const MINOR_TICK_HAPTIC_MIN_INTERVAL_MS = 55;
/**
 * Nothing here measures time; both intervals are only numbers for callers to compare with.
 */
export const ULTRA_MINOR_TICK_HAPTIC_MIN_INTERVAL_MS = 35;

interface Effects {
  /**
   * null keeps the event silent in the standard profile.
   */
  standard: HapticEffect | null;
  textured: HapticEffect;
}

/** Plays an effect according to the current profile; null plays nothing. */
function event({ standard, textured }: Effects): () => void {
  return () => {
    // Read inside the returned function: outside it, the profile found when the module loads would
    // stay in force.
    const profile = useAppStore.getState().hapticProfile;
    if (profile === "off") return;
    // A value other than "textured", even an unknown one, counts as standard.
    const effect = profile === "textured" ? textured : standard;
    if (effect) fireHaptic(effect);
  };
}

/**
 * The same effect in both profiles, though still silent when the profile is "off".
 */
const always = (effect: HapticEffect) => event({ standard: effect, textured: effect });
const texturedOnly = (effect: HapticEffect) => event({ standard: null, textured: effect });

/**
 * Both profiles have the same effect here, but each has its own tier, so one can be changed
 * without the other.
 */
export const hapticCardinalTick = event({
  standard: HAPTIC_TIERS.CARDINAL_STANDARD,
  textured: HAPTIC_TIERS.CARDINAL_TEXTURED,
});
export const hapticMajorTick = event({
  standard: HAPTIC_TIERS.MAJOR_TICK_STANDARD,
  textured: HAPTIC_TIERS.MAJOR_TICK_TEXTURED,
});
/**
 * The minor ticks set the profiles apart: a cardinal tick followed by a minor one plays one effect
 * in standard and two in textured.
 */
export const hapticMinorTick = texturedOnly(HAPTIC_TIERS.MINOR_TICK);
export const hapticUltraMinorTick = texturedOnly(HAPTIC_TIERS.ULTRA_MINOR_TICK);
/**
 * The events from here on don't depend on which of the two audible profiles is set; only their
 * effects differ.
 */
export const hapticPinSweep = always(HAPTIC_TIERS.PIN_SWEEP);
export const hapticOnBearing = always(HAPTIC_TIERS.ON_BEARING);
export const hapticInterference = always(HAPTIC_TIERS.INTERFERENCE);
export const hapticNorthToggle = always(HAPTIC_TIERS.NORTH_TOGGLE);
export const hapticLockButton = always(HAPTIC_TIERS.LOCK_BUTTON);
export const hapticTabSwitch = always(HAPTIC_TIERS.TAB_SWITCH);
export const hapticCategoryPick = always(HAPTIC_TIERS.CATEGORY_PICK);
export const hapticGroupTab = always(HAPTIC_TIERS.GROUP_TAB);
export const hapticActionLink = always(HAPTIC_TIERS.ACTION_LINK);
export const hapticTargetDotAlign = always(HAPTIC_TIERS.TARGET_DOT_ALIGN);
export const hapticArrival = always(HAPTIC_TIERS.ARRIVAL);
export const hapticTrailFollowEngaged = always(HAPTIC_TIERS.TRAIL_FOLLOW_ENGAGED);
export const hapticTrailOffTrail = always(HAPTIC_TIERS.TRAIL_OFF_TRAIL);
export const hapticSwipeThreshold = always(HAPTIC_TIERS.SWIPE_THRESHOLD);
