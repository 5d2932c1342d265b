import { RALLY_ASK_TIMEOUT_MS } from "@/rules/rally";
import { resolveAskState } from "./freshness";
import { useTimeUntil } from "./useTimeUntil";

/** State of a request for a new position, updated when the request times out. */
export function useAskState(positionTime: number | null, askedAt: number | null) {
  const now = useTimeUntil((from) =>
    askedAt !== null && resolveAskState(positionTime, askedAt, from) === "asking"
      ? askedAt + RALLY_ASK_TIMEOUT_MS
      : Infinity,
  );
  return resolveAskState(positionTime, askedAt, now);
}
