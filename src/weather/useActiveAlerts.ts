import { useEffect, useMemo, useState } from "react";
import { useAppStore } from "@/store/appStore";
import type { WeatherAlert } from "@/store/types";
import { useMinuteClock } from "@/ui/useMinuteClock";
import { selectMockAlerts } from "./mockAlerts";
import { activeAlerts } from "./service/alerts";
import { useUserWeather } from "./useWeather";

/** An alert is gone so long after its end. */
const GRACE_MS = 1000;
/** A timer takes no more. */
const MAX_DELAY_MS = 2_147_483_647;

/** What people are warned of where the user is, the worst first, and the time at which that was so. */
export function useActiveAlerts(): { alerts: readonly WeatherAlert[]; now: number } {
  const [endedAt, setEndedAt] = useState(0);
  const now = Math.max(useMinuteClock(true), endedAt);
  const mocked = useAppStore(selectMockAlerts);
  const { weather } = useUserWeather();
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
