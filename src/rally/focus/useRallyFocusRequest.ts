import { useEffect, useState } from "react";
import { untilLoaded } from "@/platform/untilLoaded";
import { type FocusRequest, NOT_ASKED } from "./focusRequest";

interface RallyFocusRequestState {
  /** From when on an answer can be expected; null while the phone may never have heard of it. */
  askedAt: number | null;
  landedAt: number | null;
  wake: FocusRequest["wake"];
}

/** It brings the cloud's client along. */
const loadAsking = () => untilLoaded("the rally", () => import("./askForPositions"));

/**
 * Asks a member's phone for faster updates while a screen is about them; for nobody while one of the
 * ids is null. `answersLive` says of the phone that it heeds a request without being woken.
 */
export function useRallyFocusRequest(
  rallyId: string | null,
  uid: string | null,
  answersLive = false,
): RallyFocusRequestState {
  const [{ wokenAt, landedAt, wake }, setRequest] = useState(NOT_ASKED);
  useEffect(() => {
    if (rallyId === null || uid === null) return;
    let isOver = false;
    let stop = () => {};
    void loadAsking().then(({ askForPositions }) => {
      if (!isOver) stop = askForPositions(rallyId, uid, setRequest);
    });
    return () => {
      isOver = true;
      stop();
      setRequest(NOT_ASKED);
    };
  }, [rallyId, uid]);
  return { askedAt: answersLive ? landedAt : wokenAt, landedAt, wake };
}
