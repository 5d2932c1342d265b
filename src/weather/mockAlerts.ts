/*
 * Supplies two sample alerts of different severity and duration while the developer setting is on,
 * and null otherwise.
 */
import type { AppStoreState } from "@/store/appStore";
import type { WeatherAlert } from "@/store/types";

const HOUR_MS = 3_600_000;

function mockAlerts(now: number): WeatherAlert[] {
  const shared = { source: "National Weather Service", detailsURL: null };
  return [
    {
      ...shared,
      id: "dev-mock-severe-thunderstorm",
      name: "Severe Thunderstorm Warning",
      severity: "severe",
      expiresAt: now + 2 * HOUR_MS,
    },
    {
      ...shared,
      id: "dev-mock-wind-advisory",
      name: "Wind Advisory",
      severity: "minor",
      expiresAt: now + 6 * HOUR_MS,
    },
  ];
}

/**
 * Kept between calls so that the selector returns the same array and subscribers see no change.
 * Turning the setting off clears it, so the next start gets new end times.
 */
let mocked: WeatherAlert[] | null = null;

/** For developers who wait for no storm: made when they turn it on. */
export function selectMockAlerts({ devMockWeatherAlert }: AppStoreState): WeatherAlert[] | null {
  if (!devMockWeatherAlert) mocked = null;
  else mocked ??= mockAlerts(Date.now());
  return mocked;
}
