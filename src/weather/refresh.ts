import { createStore } from "zustand/vanilla";
import { i18n } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { isScreenshotModeActive } from "@/store/screenshotMode";
import { shouldRefetch } from "./freshness";
import { getWeather } from "./service/getWeather";

/** After an answer of no use the service is left alone for so long, whatever positions come. */
const RETRY_MS = 60_000;

/** One fetch of the user's weather at a time, for all screens that show it. */
export const weatherFetch = createStore(() => ({ isPending: false }));
let restsFrom = -Infinity;

/** Fetches the weather where the user is, when it is due; for who wants to see it, also after a failure. */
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
    // By a clock that is ahead, also new weather is old: the next position must not ask again.
    restsFrom = shouldRefetch(fetched, at, Date.now()) ? performance.now() : -Infinity;
  } catch (error) {
    // What is shown stays, with its age.
    console.warn("[weather]", error);
    restsFrom = performance.now();
  } finally {
    weatherFetch.setState({ isPending: false });
  }
}
