import { getNumberLocale, getTimeLocale } from "@/i18n";
import { useAppStore } from "./appStore";

export const isScreenshotModeActive = () => useAppStore.getState().activeFixture !== null;

/** The current time in ms since the epoch; with an active fixture, its frozen time on the current day. */
export function fixtureNowMs(): number {
  const { activeFixture } = useAppStore.getState();
  if (!activeFixture) return Date.now();
  const [hours = 0, minutes = 0] = activeFixture.frozenClock.split(":").map(Number);
  return new Date().setHours(hours, minutes, 0, 0);
}

/** In a fixture, clock times follow the language of the app instead of the phone's settings. */
export const fixtureTimeLocale = () =>
  isScreenshotModeActive() ? getNumberLocale() : getTimeLocale();
