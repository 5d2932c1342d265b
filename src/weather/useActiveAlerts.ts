import { useEffect, useMemo, useState } from "react";
import { type AppStoreState, useAppStore } from "@/store/appStore";
import type { WeatherAlert } from "@/store/types";
import { useMinuteClock } from "@/ui/useClock";
import { activeAlerts } from "./service/alerts";
import { useWeatherValue } from "./useWeather";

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

let mocked: WeatherAlert[] | null = null;

/** Sample alerts for developers, created when their switch is turned on. */
function selectMockAlerts({ devMockWeatherAlert }: AppStoreState): WeatherAlert[] | null {
  if (!devMockWeatherAlert) mocked = null;
  else mocked ??= mockAlerts(Date.now());
  return mocked;
}

/** Alerts are checked again this long after the first one ends. */
const GRACE_MS = 1000;
/** Longest delay that `setTimeout` accepts. */
const MAX_DELAY_MS = 2_147_483_647;

/** Active alerts at the user's position, most severe first; `now` is the time of that check. */
export function useActiveAlerts(): { alerts: readonly WeatherAlert[]; now: number } {
  const [endedAt, setEndedAt] = useState(0);
  const now = Math.max(useMinuteClock(true), endedAt);
  const mocked = useAppStore(selectMockAlerts);
  const { weather } = useWeatherValue();
  const sent = mocked ?? weather?.alerts;
  const alerts = useMemo(() => activeAlerts(sent, now), [sent, now]);
  const endsAt = Math.min(...alerts.map(({ expiresAt }) => expiresAt ?? Infinity));
  useEffect(() => {
    if (endsAt === Infinity) return;
    const delayMs = Math.max(0, endsAt - Date.now()) + GRACE_MS;
    const timer = setTimeout(() => setEndedAt(Date.now()), Math.min(delayMs, MAX_DELAY_MS));
    return () => clearTimeout(timer);
  }, [endsAt, now]);
  return { alerts, now };
}
