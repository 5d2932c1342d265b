import { useEffect, useState } from "react";
import { startAfter } from "@/lib/startAfter";
import { untilLoaded } from "@/platform/untilLoaded";
import type { FocusRequest } from "./askForPositions";

interface RallyFocusRequestState {
  /** The time from which the member counts as asked; null while their phone may not know of it. */
  askedAt: number | null;
  landedAt: number | null;
  wake: FocusRequest["wake"];
}

/** Loaded with the first use, since it needs the cloud's client. */
const loadAsking = () => untilLoaded("the rally", () => import("./askForPositions"));

/** Asks a member's phone for faster updates while a screen shows them; does nothing without both ids. */
export function useRallyFocusRequest(
  rallyId: string | null,
  targetUid: string | null,
  targetAnswersLive = false,
): RallyFocusRequestState {
  const [request, setRequest] = useState<FocusRequest | null>(null);
  useEffect(() => {
    if (rallyId === null || targetUid === null) return;
    const stop = startAfter(loadAsking(), ({ askForPositions }) =>
      askForPositions(rallyId, targetUid, setRequest),
    );
    return () => {
      stop();
      setRequest(null);
    };
  }, [rallyId, targetUid]);
  const { wokenAt = null, landedAt = null, wake = null } = request ?? {};
  return { askedAt: targetAnswersLive ? landedAt : wokenAt, landedAt, wake };
}
