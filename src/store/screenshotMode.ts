import { getNumberLocale, getTimeLocale } from "@/i18n";
import { useAppStore } from "./appStore";

export const isScreenshotModeActive = () => useAppStore.getState().activeFixture !== null;

/** The current time in ms since the epoch; while a fixture is active, its clock's on this day. */
export function fixtureNowMs(): number {
  const { activeFixture } = useAppStore.getState();
  if (!activeFixture) return Date.now();
  const [hours = 0, minutes = 0] = activeFixture.frozenClock.split(":").map(Number);
  return new Date().setHours(hours, minutes, 0, 0);
}

/** A picture's clock follows the app's language, whatever the phone's own settings. */
export const fixtureTimeLocale = () =>
  isScreenshotModeActive() ? getNumberLocale() : getTimeLocale();
