import { RALLY_ASK_TIMEOUT_MS } from "@/rules/rally";
import { resolveAskState } from "./freshness";
import { useTimeUntil } from "./useTimeUntil";

/** What became of a request for newer positions, which runs out by itself; null without one, or once it is answered. */
export function useAskState(positionTime: number | null, askedAt: number | null) {
  const now = useTimeUntil((from) =>
    askedAt !== null && resolveAskState(positionTime, askedAt, from) === "asking"
      ? askedAt + RALLY_ASK_TIMEOUT_MS
      : Infinity,
  );
  return resolveAskState(positionTime, askedAt, now);
}
