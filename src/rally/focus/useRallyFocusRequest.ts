import { useEffect, useState } from "react";
import { startAfter } from "@/lib/startAfter";
import { untilLoaded } from "@/platform/untilLoaded";
import type { RallyFocusRequestState } from "./askForPositions";

const NOT_ASKED: RallyFocusRequestState = { askedAt: null, landedAt: null, wake: null };

/** Loaded on first use, since it needs the cloud client. */
const loadAsking = () => untilLoaded("the rally", () => import("./askForPositions"));

/**
 * Asks a member's phone for faster updates while the component is mounted and both ids are given. A phone
 * that answers live counts as asked as soon as the request is written.
 */
export function useRallyFocusRequest(
  rallyId: string | null,
  targetUid: string | null,
  targetAnswersLive = false,
): RallyFocusRequestState {
  const [state, setState] = useState(NOT_ASKED);
  useEffect(() => {
    if (rallyId === null || targetUid === null) return;
    const stop = startAfter(loadAsking(), ({ askForPositions }) =>
      askForPositions(rallyId, targetUid, setState),
    );
    return () => {
      stop();
      setState(NOT_ASKED);
    };
  }, [rallyId, targetUid]);
  return targetAnswersLive ? { ...state, askedAt: state.landedAt } : state;
}
