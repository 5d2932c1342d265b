import { useEffect, useEffectEvent } from "react";
import { onReconnect } from "@/platform/connection";

const RETRY_INTERVAL_MS = 10_000;

/**
 * Retries while `active`, at intervals and when the internet is back: a weak connection can fail
 * and recover without ever counting as offline.
 */
export function useSearchRetry(active: boolean, retry: () => void): void {
  const onRetry = useEffectEvent(retry);
  useEffect(() => {
    if (!active) return;
    const timer = setInterval(() => onRetry(), RETRY_INTERVAL_MS);
    const stopWatch = onReconnect(() => onRetry());
    return () => {
      clearInterval(timer);
      stopWatch();
    };
  }, [active]);
}
