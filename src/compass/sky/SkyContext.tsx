/*
 * Computes where the sun and moon stand, adds the wind and finds which of them the phone points
 * at. An effect writes their bearings to a shared value, which a reaction on the display thread
 * compares with the heading. Only a change of the body found goes back to React state. An active
 * pin takes precedence, so consumers see no body then.
 */
import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from "react";
import { useAnimatedReaction, useSharedValue } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { useDial } from "@/compass/dial/DialContext";
import { activeIndexAt } from "@/compass/pins/activePin";
import { useActivePins } from "@/compass/pins/ActivePinsContext";
import { useDialBearing } from "@/compass/pins/useActivePin";
import { getMoonInfo, getSunPosition, type MoonInfo, type SunPosition } from "@/geo/sky";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { useAppStore } from "@/store/appStore";
import { useMinuteClock } from "@/ui/useClock";
import { useShownWind, type Wind } from "./wind";

/**
 * The time and place are kept with the positions computed from them, so texts made from this
 * object refer to the same moment.
 */
export interface Sky {
  now: Date;
  latitude: number;
  longitude: number;
  sun: SunPosition;
  moon: MoonInfo;
}

/**
 * The order must match that of the bearings in `SkyProvider`, since the reaction reports a body by
 * its index.
 */
const BODIES = ["sun", "moon", "wind"] as const;
export type Body = (typeof BODIES)[number];

interface SkyState {
  /** Null while the setting is off or the position unknown. */
  sky: Sky | null;
  wind: Wind | null;
  /** The body that the phone points at; null if it points at a pin, too. */
  shownBody: Body | null;
}

const Context = createContext<SkyState | null>(null);

function useShownSky(): Sky | null {
  const isShown = useAppStore((state) => state.showSunMoon);
  const location = useDisplayedLocation();
  // The positions are computed anew when this clock moves on, not with each heading sample.
  const nowMs = useMinuteClock(isShown);
  return useMemo(() => {
    if (!isShown || !location) return null;
    const { latitude, longitude } = location;
    const now = new Date(nowMs);
    const sun = getSunPosition(now, latitude, longitude);
    const moon = getMoonInfo(now, latitude, longitude);
    return { now, latitude, longitude, sun, moon };
  }, [isShown, location, nowMs]);
}

interface Props {
  /** False if the phone has no working compass: sun, moon and wind are not shown then. */
  hasHeading: boolean;
  children: ReactNode;
}

/** Where the sun and the moon stand and the wind comes from, and whether the phone points there. */
export function SkyProvider({ hasHeading, children }: Props) {
  const { heading, declinationOffset } = useDial();
  const shownSky = useShownSky();
  const shownWind = useShownWind();
  const sky = hasHeading ? shownSky : null;
  const wind = hasHeading ? shownWind : null;
  const toDialBearing = useDialBearing();
  // Shared with the display thread, so the lookup there doesn't wait for a render.
  const bearings = useSharedValue<readonly number[]>([]);
  useEffect(() => {
    const trueBearings = [sky?.sun.azimuthDeg, sky?.moon.azimuthDeg, wind?.windFromDeg];
    // A missing body passes NaN instead of being left out, so the others keep their index: without
    // a sky the wind is still number 2.
    bearings.set(trueBearings.map((deg) => toDialBearing(deg ?? NaN)));
  }, [sky, wind, toDialBearing, bearings]);

  const [activeBody, setActiveBody] = useState<Body | null>(null);
  const activeCelestialBody = useSharedValue(-1);
  // An index of -1 finds no entry and becomes null.
  const show = (index: number) => setActiveBody(BODIES[index] ?? null);
  useAnimatedReaction(
    () =>
      activeIndexAt(
        heading.get() + declinationOffset.get(),
        bearings.get(),
        activeCelestialBody.get(),
      ),
    (index) => {
      // The index is stored before the state is updated, so further samples with the same result
      // schedule nothing.
      if (index === activeCelestialBody.get()) return;
      activeCelestialBody.set(index);
      scheduleOnRN(show, index);
    },
  );
  const pinActive = useActivePins().active !== null;
  // `activeBody` is still tracked while a pin is active, so the body shows again as soon as the
  // pin no longer is.
  const shownBody = pinActive ? null : activeBody;
  // Keeps the value's identity, so consumers render only when one of the three parts changes.
  const value = useMemo(() => ({ sky, wind, shownBody }), [sky, wind, shownBody]);
  return <Context value={value}>{children}</Context>;
}

export function useSky(): SkyState {
  const sky = useContext(Context);
  // Null is only the default without a provider; a missing sky is a null field inside the value.
  if (!sky) throw new Error("There is no sky outside the compass");
  return sky;
}
