import type { Geocache } from "@/geocaching/model/geocache";
import { isDecoyType } from "@/geocaching/model/kinds";
import { TEMPORARY_PIN_LIFETIME_MS, useAppStore } from "@/store/appStore";
import type { NewPin, Pin } from "@/store/types";

/** The pin that was saved from a cache, under any of its listings. */
export function pinOfCache(pins: readonly Pin[], { uid, alsoListedOn }: Geocache): Pin | undefined {
  return pins.find(({ geocache }) => {
    return geocache && (geocache.uid === uid || alsoListedOn.includes(geocache.uid));
  });
}

function toPin(cache: Geocache): NewPin {
  const { uid, code, name, latitude, longitude, type, difficulty, terrain, size, url } = cache;
  return {
    name,
    latitude,
    longitude,
    category: "box",
    photoUri: null,
    geocache: {
      uid,
      code,
      source: "opencaching",
      type,
      difficulty,
      terrain,
      size,
      url,
      postedCoordsOnly: isDecoyType(type),
    },
  };
}

/** The pin to navigate to: the cache's own, or a new one that expires after a day. */
export function pinForTheWay(cache: Geocache): string {
  const { pins, addPin } = useAppStore.getState();
  const expiresAt = Date.now() + TEMPORARY_PIN_LIFETIME_MS;
  return pinOfCache(pins, cache)?.id ?? addPin({ ...toPin(cache), expiresAt });
}

/** Saves the cache as a permanent pin. */
export function keepCache(cache: Geocache): void {
  const { pins, addPin, updatePin } = useAppStore.getState();
  const pin = pinOfCache(pins, cache);
  if (!pin) addPin(toPin(cache));
  else if (pin.expiresAt !== undefined) updatePin(pin.id, { expiresAt: undefined });
}
