/*
 * Completes a cache found by a search and connects it with the user's pins. An effect requests the
 * full record unless the found one already is; the result is kept with its uid and replaces the
 * found cache in what the hook returns. Loading, error, distance and saved state are derived on
 * each render, not stored. The two returned actions work on the pin store directly and use the
 * fullest record at hand.
 */
import { useEffect, useState } from "react";
import { distanceBetween } from "@/geo/geodesy";
import type { Geocache } from "@/geocaching/model/geocache";
import { errorKindOf, type GeocacheErrorKind } from "@/geocaching/model/GeocacheError";
import { isDecoyType } from "@/geocaching/model/kinds";
import { getCacheDetails } from "@/geocaching/service/providers";
import { remember } from "@/geocaching/service/resultCache";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { useAppStore } from "@/store/appStore";
import type { NewPin, Pin } from "@/store/types";
import { useUnits } from "@/ui/useUnits";

const GEOCACHE_PIN_CATEGORY = "box";
/** A pin made only to navigate to a cache expires after a day. */
const GEOCACHE_PIN_TTL_MS = 86_400_000;

/**
 * The uid ties a pin to its cache; pins without a geocache never match.
 */
const pinOf = (pins: readonly Pin[], cache: Geocache | null): Pin | undefined =>
  cache ? pins.find(({ geocache }) => geocache?.uid === cache.uid) : undefined;

function toPin(cache: Geocache): NewPin {
  const { uid, code, source, type, difficulty, terrain, size, url } = cache;
  return {
    name: cache.name,
    latitude: cache.latitude,
    longitude: cache.longitude,
    category: GEOCACHE_PIN_CATEGORY,
    photoUri: null,
    geocache: {
      uid,
      code,
      source,
      type,
      difficulty,
      terrain,
      size,
      url,
      postedCoordsOnly: isDecoyType(type),
    },
  };
}

/**
 * The outcome of one request, marked with the uid of the cache it was made for. It holds either
 * the full record or an error.
 */
interface Outcome {
  uid: string;
  full?: Geocache;
  error?: GeocacheErrorKind;
}

/** Loads the full record of a found cache, and turns the cache into a pin. */
export function useGeocacheDetail(found: Geocache | null) {
  const [latest, setLatest] = useState<Outcome | null>(null);
  // Depends on the object itself, not on its uid, so callers must pass the same object across
  // renders or the request starts over.
  useEffect(() => {
    if (!found || found.hasFullDetail) return;
    const request = new AbortController();
    const { signal } = request;
    // An aborted request can still settle, so the signal is checked before state is set; a late
    // answer or the abort's own error is dropped.
    const finish = (outcome: Omit<Outcome, "uid">) => {
      if (!signal.aborted) setLatest({ uid: found.uid, ...outcome });
    };
    getCacheDetails(found, signal).then(
      (full) => {
        // Also puts the full record into the result cache, where a later lookup by uid can find
        // it.
        if (!signal.aborted) remember([full]);
        finish({ full });
      },
      (error: unknown) => finish({ error: errorKindOf(error) }),
    );
    return () => request.abort();
  }, [found]);
  // After a change of cache, the state still holds the previous outcome until the next one
  // arrives. Comparing uids keeps the old record and the old error from showing under the new
  // cache.
  const isLatest = latest?.uid === found?.uid;
  const outcome = isLatest ? latest : null;
  const cache = outcome?.full ?? found;
  const error = outcome?.error ?? null;

  const units = useUnits();
  const user = useDisplayedLocation();
  const existingPin = useAppStore(({ pins }) => pinOf(pins, cache));
  // An error ends the loading although the record is still incomplete, so the spinner gives way to
  // the banner.
  return {
    cache,
    loading: cache !== null && !cache.hasFullDetail && error === null,
    error,
    existingPin,
    savedPermanently: existingPin !== undefined && existingPin.expiresAt === undefined,
    distance: user && cache && units.distanceParts(distanceBetween(user, cache)),

    /** Returns the id of the pin to navigate to: the cache's own, or a new temporary one. */
    startNavigation(): string | null {
      if (!cache) return null;
      // Read at the time of the press, not taken from the last render, so a second quick press
      // finds the pin that the first one added.
      const { pins, addPin } = useAppStore.getState();
      const expiresAt = Date.now() + GEOCACHE_PIN_TTL_MS;
      // An existing pin is used as it is, and its expiry is not extended; the new expiry applies
      // only to a pin added here.
      return pinOf(pins, cache)?.id ?? addPin({ ...toPin(cache), expiresAt });
    },

    /** Saves the cache as a permanent pin. */
    save(): void {
      if (!cache) return;
      const { pins, addPin, updatePin } = useAppStore.getState();
      const pin = pinOf(pins, cache);
      // A temporary pin loses its expiry but keeps its id, so a navigation that refers to it goes
      // on. A pin that is already permanent is left alone.
      if (!pin) addPin(toPin(cache));
      else if (pin.expiresAt !== undefined) updatePin(pin.id, { expiresAt: undefined });
    },
  };
}
