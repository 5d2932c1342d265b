import { createStore } from "zustand/vanilla";
import { i18n } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { isScreenshotModeActive } from "@/store/screenshotMode";
import { shouldRefetch } from "./freshness";
import { getWeather } from "./service/getWeather";

/** Pause after a failed or useless reply. */
const RETRY_MS = 60_000;

/** One fetch of the user's weather at a time, for all screens that show it. */
export const weatherFetch = createStore(() => ({ isPending: false }));
let restsFrom = -Infinity;

/**
 * Fetches the weather at the user's position when it is due; with `isWanted` also right after a
 * failure.
 */
export async function refreshWeather({ isWanted = false } = {}): Promise<void> {
  const { sharedUserLocation: at, lastWeather, setLastWeather } = useAppStore.getState();
  if (!at || isScreenshotModeActive() || weatherFetch.getState().isPending) return;
  if (!isWanted && performance.now() - restsFrom < RETRY_MS) return;
  if (!shouldRefetch(lastWeather, at, Date.now())) return;
  weatherFetch.setState({ isPending: true });
  try {
    const result = await getWeather(at.latitude, at.longitude, i18n.language);
    const fetched = { result, lat: at.latitude, lng: at.longitude };
    setLastWeather(fetched);
    // With a wrong clock new weather counts as old: don't fetch again for every position.
    restsFrom = shouldRefetch(fetched, at, Date.now()) ? performance.now() : -Infinity;
  } catch (error) {
    // The old weather stays visible, with its age.
    console.warn("[weather]", error);
    restsFrom = performance.now();
  } finally {
    weatherFetch.setState({ isPending: false });
  }
}
