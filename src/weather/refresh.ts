import { createStore } from "zustand/vanilla";
import { i18n } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { shouldRefetch } from "./freshness";
import { getWeather } from "./service/getWeather";

/** After a failure the service is left alone for so long, whatever positions come. */
const RETRY_MS = 60_000;

/** One fetch of the user's weather at a time, for all screens that show it. */
export const weatherFetch = createStore(() => ({ isPending: false }));
let failedAt = -Infinity;

/** Fetches the weather where the user is, when it is due; for who wants to see it, also after a failure. */
export async function refreshWeather({ isWanted = false } = {}): Promise<void> {
  const { staged, sharedUserLocation: at, lastWeather, setLastWeather } = useAppStore.getState();
  if (!at || staged || weatherFetch.getState().isPending) return;
  if (!isWanted && performance.now() - failedAt < RETRY_MS) return;
  if (!shouldRefetch(lastWeather, at, Date.now())) return;
  weatherFetch.setState({ isPending: true });
  try {
    const result = await getWeather(at.latitude, at.longitude, i18n.language);
    setLastWeather({ result, lat: at.latitude, lng: at.longitude });
    failedAt = -Infinity;
  } catch (error) {
    // What is shown stays, with its age.
    console.warn("[weather]", error);
    failedAt = performance.now();
  } finally {
    weatherFetch.setState({ isPending: false });
  }
}
