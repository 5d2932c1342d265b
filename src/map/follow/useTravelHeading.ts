import { useEffect, useEffectEvent, useRef } from "react";
import {
  type DerivedValue,
  Easing,
  type SharedValue,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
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
import type { TravelMode } from "@/geo/types";

const TURN = { duration: 900, easing: Easing.linear };
const HAND_OVER = { duration: 700 };

/** A turn the short way round. */
function shortTurn(deg: number): number {
  "worklet";
  return (((deg % 360) + 540) % 360) - 180;
}

/**
 * The way the user travels, for a map that turns with them: the compass while they stand or walk,
 * then the course or the line they follow. NaN while none of these is known. Renders nothing.
 */
export function useTravelHeading(
  compassDeg: SharedValue<number>,
  enabled: boolean,
  travelMode: TravelMode | null,
  /** Who asks, for a recording. */
  source: "map" | "strip",
  routeBearing: number | null = null,
): DerivedValue<number> {
  /** From the compass at 0 to the way of travel at 1. */
  const weight = useSharedValue(0);
  const travelDeg = useSharedValue(0);
  const state = useRef({ mode: "compass" as HeadingMode, fixAt: 0, heldDeg: 0 });

  const log = useEffectEvent((mode: HeadingMode | "off", why: () => string) =>
    logGpsLine(() => ({ type: "tm", rt: Date.now(), src: source, mode, why: why() })),
  );
  const enter = useEffectEvent(
    (mode: HeadingMode, why?: () => string, towardsDeg?: number | null) => {
      const { mode: before } = state.current;
      state.current.mode = mode;
      if (towardsDeg != null) {
        const fromDeg = before === "compass" ? compassDeg.get() : travelDeg.get();
        const next = Number.isNaN(fromDeg) ? towardsDeg : fromDeg + shortTurn(towardsDeg - fromDeg);
        travelDeg.set(before === "compass" ? next : withTiming(next, TURN));
      }
      if (mode === before) return;
      if (why) log(mode, why);
      if (mode === "hold") state.current.heldDeg = compassDeg.get();
      if (mode === "compass" || before === "compass") {
        weight.set(withTiming(mode === "compass" ? 0 : 1, HAND_OVER));
      }
    },
  );
  const follow = useEffectEvent(() => {
    const fix = shownLocation();
    if (!fix) return;
    state.current.fixAt = performance.now();
    const mode = modeAfterFix(state.current.mode, fix, !Number.isNaN(compassDeg.get()));
    enter(mode, () => whyAfterFix(mode, fix), mode === "course" ? fix.course : null);
  });
  const wait = useEffectEvent(() => {
    const { mode, fixAt, heldDeg } = state.current;
    const turnedDeg = compassDeg.get() - heldDeg;
    const next = modeAfterWait(mode, {
      sinceFixMs: performance.now() - fixAt,
      turnedDeg,
      inVehicle: travelMode === "driving" || travelMode === "cycling",
    });
    enter(next, () => (next === "hold" ? "stale" : `turned ${Math.round(turnedDeg)}`));
  });

  useEffect(() => {
    if (!enabled) return log("off", () => "disabled");
    log("compass", () => "enabled");
    follow();
    const stopFixes = onShownLocation(() => follow());
    const stopClock = onFollowTick(() => wait());
    return () => {
      stopFixes();
      stopClock();
      enter("compass");
    };
  }, [enabled]);
  useEffect(() => {
    if (!enabled) return;
    const why = routeBearing === null ? "unsnapped" : "snapped";
    enter(modeAfterRoute(state.current.mode, routeBearing), () => why, routeBearing);
  }, [enabled, routeBearing]);

  return useDerivedValue(() => {
    const compass = compassDeg.get();
    if (Number.isNaN(compass)) return weight.get() > 0 ? travelDeg.get() : NaN;
    return compass + weight.get() * shortTurn(travelDeg.get() - compass);
  });
}
