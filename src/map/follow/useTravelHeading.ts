/*
 * Blends two angles into one heading: the compass reading and a course, mixed by an animated
 * weight. Fixes, the follow tick and changes of the route bearing each choose a mode through the
 * functions of `headingMode`, and `setMode` turns that mode into movements of the course and the
 * weight. The mode and the values it is judged by live in a ref, so that changing them doesn't
 * render the component again.
 */
import { useEffect, useEffectEvent, useRef } from "react";
import {
  type DerivedValue,
  Easing,
  type SharedValue,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { shorterTurn } from "@/geo/bearings";
import type { TravelMode } from "@/geo/types";
import { logGpsLine } from "@/location/gpsLog/writer";
import { onShownLocation, shownLocation } from "@/location/shownLocation";
import { onFollowTick } from "./clock";
import {
  type HeadingMode,
  modeAfterFix,
  modeAfterRoute,
  modeAfterWait,
  whyAfterFix,
} from "./headingMode";

const COURSE_ANIMATION = { duration: 900, easing: Easing.linear };
const WEIGHT_ANIMATION = { duration: 700 };

/**
 * Heading for a course-up map: the compass while the user stands or walks slowly, the bearing of the
 * route they are snapped to, or else the GPS course. NaN while none of these is known.
 */
export function useTravelHeading(
  compassDeg: SharedValue<number>,
  enabled: boolean,
  travelMode: TravelMode | null,
  /** Tag for the GPS log. */
  source: "map" | "strip",
  routeBearing: number | null = null,
): DerivedValue<number> {
  /** Share of the course in the heading: 0 is the compass alone. */
  const weight = useSharedValue(0);
  const course = useSharedValue(0);
  const state = useRef({
    mode: "compass" as HeadingMode,
    fixAt: 0,
    heldDeg: 0,
    hasCompass: false,
  });

  const log = useEffectEvent((mode: HeadingMode | "off", why: string) =>
    logGpsLine({ type: "tm", rt: Date.now(), src: source, mode, why }),
  );
  const setMode = useEffectEvent(
    (mode: HeadingMode, why?: () => string, courseDeg?: number | null) => {
      const { mode: before } = state.current;
      state.current.mode = mode;
      if (courseDeg != null) {
        const fromDeg = before === "compass" ? compassDeg.get() : course.get();
        // The target may leave the range of 0 to 360: from 350 to a course of 10 the shorter turn
        // is 20, so the course runs on to 370 instead of back through south.
        const next = Number.isNaN(fromDeg) ? courseDeg : fromDeg + shorterTurn(fromDeg, courseDeg);
        course.set(before === "compass" ? next : withTiming(next, COURSE_ANIMATION));
      }
      // Stands after the course update, since a new course must turn the map even when the mode
      // stays the same.
      if (mode === before) return;
      if (why) log(mode, why());
      // `onTick` measures from this angle how far the user has turned since the hold began.
      if (mode === "hold") state.current.heldDeg = compassDeg.get();
      if (mode === "compass" || before === "compass") {
        weight.set(withTiming(mode === "compass" ? 0 : 1, WEIGHT_ANIMATION));
      }
    },
  );
  const onFix = useEffectEvent(() => {
    const fix = shownLocation();
    if (!fix) return;
    state.current.fixAt = performance.now();
    const mode = modeAfterFix(state.current.mode, fix, !Number.isNaN(compassDeg.get()));
    setMode(mode, () => whyAfterFix(mode, fix), mode === "course" ? fix.course : null);
  });
  const onTick = useEffectEvent(() => {
    const { mode, fixAt, heldDeg, hasCompass: hadCompass } = state.current;
    state.current.hasCompass = !Number.isNaN(compassDeg.get());
    if (state.current.hasCompass && !hadCompass && mode !== "route") {
      // Until the compass has given a heading, the mode is chosen as on a device without one.
      setMode("compass", () => "first reading");
      return onFix();
    }
    const turnedDeg = compassDeg.get() - heldDeg;
    const next = modeAfterWait(mode, {
      sinceFixMs: performance.now() - fixAt,
      turnedDeg,
      inVehicle: travelMode === "driving" || travelMode === "cycling",
    });
    setMode(next, () => (next === "hold" ? "stale" : `turned ${Math.round(turnedDeg)}`));
  });

  useEffect(() => {
    if (!enabled) return log("off", "disabled");
    log("compass", "enabled");
    // Makes the first tick with a compass reading choose the mode afresh.
    state.current.hasCompass = false;
    onFix();
    const stopFixes = onShownLocation(() => onFix());
    const stopClock = onFollowTick(() => onTick());
    return () => {
      stopFixes();
      stopClock();
      // Passes no reason, so this reset isn't logged.
      setMode("compass");
    };
  }, [enabled]);
  // Declared after the effect above: when both run, the bearing acts on the mode that `onFix` has
  // just chosen.
  useEffect(() => {
    if (!enabled) return;
    const why = routeBearing === null ? "unsnapped" : "snapped";
    setMode(modeAfterRoute(state.current.mode, routeBearing), () => why, routeBearing);
  }, [enabled, routeBearing]);

  return useDerivedValue(() => {
    const compass = compassDeg.get();
    // Without a compass there is nothing to blend with, so the course counts in full once its
    // weight leaves 0. Otherwise a compass at 350, a course of 10 and a weight of 0.5 give 350 +
    // 0.5 * 20 = 360, which is north.
    if (Number.isNaN(compass)) return weight.get() > 0 ? course.get() : NaN;
    return compass + weight.get() * shorterTurn(compass, course.get());
  });
}
