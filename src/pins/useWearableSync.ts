/*
 * Reduces pins, groups and the unit system to what a wearable shows, and publishes that only when
 * it differs from the last attempt. The hook passes store values to publishToWearable, which
 * builds the reduced state, serializes it to a key and compares it with `publishedKey`. That key
 * belongs to the module, so it is shared by all callers and survives a remount.
 */
import { useEffect } from "react";
import { resolveUnitSystem } from "@/geo/units";
import { getIconDef } from "@/marks/icons";
import { perfLog } from "@/platform/perfLog";
import { hasGooglePlayServices } from "@/platform/playServices";
import { type WearableState, wearableBridge } from "@/platform/wearable";
import { useAppStore, usePersistHydrated } from "@/store/appStore";
import type { StateFields } from "@/store/fields";

type Published = Pick<StateFields, "pins" | "groups" | "unitSystem">;

function wearableStateOf({ pins, groups, unitSystem }: Published): WearableState {
  const now = Date.now();
  // Expiry is judged at the time of the call; a pin that expires exactly now is dropped. Filtering
  // comes before mapping, so sortOrder has no gaps.
  const unexpired = pins.filter(({ expiresAt }) => expiresAt === undefined || expiresAt > now);
  return {
    pins: unexpired.map(
      ({ id, name, latitude, longitude, groupId, category, accuracy }, index) => ({
        id,
        name,
        lat: latitude,
        lng: longitude,
        sortOrder: index,
        ...(groupId ? { groupId } : {}),
        icon: getIconDef(category).faName,
        ...(accuracy === undefined ? {} : { accuracyM: accuracy }),
      }),
    ),
    groups: groups.map(({ id, name, color }) => ({ id, name, color })),
    units: resolveUnitSystem(unitSystem) === "imperial" ? "imperial" : "metric",
  };
}

/** What was published last, also when that failed: the next change publishes again. */
let publishedKey: string | null = null;

export function publishToWearable(fields: Published): void {
  // Leaves `publishedKey` untouched, so the same state can still be published once the services
  // are available.
  if (!wearableBridge || !hasGooglePlayServices()) return;
  const { pins, groups, units } = wearableStateOf(fields);
  // Built from the reduced state, so editing a field that isn't sent, such as a pin's notes, gives
  // the same key.
  const key = `${units}|${JSON.stringify(groups)}|${JSON.stringify(pins)}`;
  if (key === publishedKey) return;
  // Set before the promise settles, so a repeated call during a pending publication sends nothing.
  publishedKey = key;
  wearableBridge.publishState({ pins, groups, units }).catch((failure: unknown) => {
    const error = String(failure);
    console.warn(`[wearable-sync] publish failed: ${error}`);
    perfLog("WEARABLE_SYNC", "publish-failed", { error });
  });
}

/** Keeps a paired wearable up to date with the pins, their groups and the units. */
export function useWearableSync(): void {
  const isLoaded = usePersistHydrated();
  const pins = useAppStore((state) => state.pins);
  const groups = useAppStore((state) => state.groups);
  const unitSystem = useAppStore((state) => state.unitSystem);
  useEffect(() => {
    // Until the persisted state has loaded, the store's initial values would replace the pins on
    // the wearable.
    if (isLoaded) publishToWearable({ pins, groups, unitSystem });
  }, [isLoaded, pins, groups, unitSystem]);
}
