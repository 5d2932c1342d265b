import { useEffect, useState } from "react";
import { resolveAskState } from "@/marks/freshness/freshness";
import type { useRallyFocusRequest } from "@/rally/focus/useRallyFocusRequest";
import { RALLY_ASK_TIMEOUT_MS } from "@/rules/rally";

/** After a request has run out, so that the clock is past it. */
const SLACK_MS = 50;

/**
 * What became of the request that an open sheet makes. Whoever may never have heard of it, and whose
 * position is still good, is not called silent.
 */
export function useAskState(
  at: number | null,
  { askedAt }: ReturnType<typeof useRallyFocusRequest>,
  isLastKnown: boolean,
) {
  const [openedAt] = useState(() => Date.now());
  const [now, setNow] = useState(openedAt);
  const requestedAt = askedAt ?? openedAt;
  const state = resolveAskState(at, requestedAt, now);
  const isAsking = state === "asking";
  useEffect(() => {
    if (!isAsking) return;
    const leftMs = requestedAt + RALLY_ASK_TIMEOUT_MS - Date.now() + SLACK_MS;
    const timer = setTimeout(() => setNow(Date.now()), Math.max(0, leftMs));
    return () => clearTimeout(timer);
  }, [isAsking, requestedAt]);
  return state === "notResponding" && askedAt === null && !isLastKnown ? null : state;
}
