import { createStore } from "zustand/vanilla";
import { i18n } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { isScreenshotModeActive } from "@/store/screenshotMode";
import { shouldRefetch } from "./freshness";
import { getWeather } from "./service/getWeather";

/** Pause after a failed request, or one that gave old weather. */
const RETRY_MS = 60_000;

/** Whether the user's weather is being fetched; all screens share one request. */
export const {
  getState: getWeatherPending,
  setState: setWeatherPending,
  subscribe: subscribeWeatherPending,
} = createStore<boolean>(() => false);

let pausedSince = -Infinity;

/** Fetches the weather at the user's position if it is due. After a failure it pauses for a minute; `skipPause` ends that. */
export async function refreshWeather({ skipPause = false } = {}): Promise<void> {
  const { sharedUserLocation: position, lastWeather, setLastWeather } = useAppStore.getState();
  if (skipPause) pausedSince = -Infinity;
  if (!position || isScreenshotModeActive() || getWeatherPending()) return;
  if (performance.now() - pausedSince < RETRY_MS) return;
  const { latitude: lat, longitude: lng } = position;
  if (!shouldRefetch(lastWeather, lat, lng)) return;
  setWeatherPending(true);
  try {
    const fetched = { result: await getWeather(lat, lng, i18n.language), lat, lng };
    setLastWeather(fetched);
    // If the device's clock is ahead, new weather counts as old: don't fetch for every position.
    pausedSince = shouldRefetch(fetched, lat, lng) ? performance.now() : -Infinity;
  } catch (error) {
    // The old weather stays visible, with its age.
    console.warn("[weather]", error);
    pausedSince = performance.now();
  } finally {
    setWeatherPending(false);
  }
}
