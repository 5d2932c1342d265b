import { get, onValue, ref } from "firebase/database";
import { rallyUid } from "@/cloud/credential";
import { restRead } from "@/cloud/rest";
import { msSince } from "@/lib/msSince";
import { rlog, rwarn } from "@/location/log";
import { LocationAccuracy } from "@/platform/location";
import { db, logTransport, preferRestTransport } from "@/rally/core/connection";
import { type ParsedFocus, parseFocus, type RallyFocus } from "@/rally/core/records";
import { useAppStore } from "@/store/appStore";
import { publishImmediateFix } from "./immediateFix";

/* Focus requests for this phone. Until the latest expires, it publishes at the boost interval. */

const POLL_INTERVAL_MS = 15_000;
/** Delay of the expiry timer, so that the request has expired by then. */
const EXPIRY_SLACK_MS = 250;

const focusPath = (rallyId: string, uid: string) => `rallies/${rallyId}/focus/${uid}`;

interface MyFocus extends ParsedFocus {
  rallyId: string;
}

/** Null without a rally or a user, or when the read failed. */
export async function readMyFocus(): Promise<MyFocus | null> {
  const rallyId = useAppStore.getState().activeRally?.id;
  const uid = rallyUid();
  if (rallyId === undefined || uid === null) return null;
  const path = focusPath(rallyId, uid);
  const overRest = preferRestTransport();
  logTransport("focus", overRest);
  if (overRest) {
    const read = await restRead(path);
    return read.ok ? { rallyId, ...parseFocus(read.value as RallyFocus | null) } : null;
  }
  return get(ref(db, path)).then(
    (snapshot) => ({ rallyId, ...parseFocus(snapshot.val()) }),
    () => null,
  );
}

let boostEnd: ReturnType<typeof setTimeout> | undefined;

/** Starts, extends or ends the boost. Returns whether the user is boosted afterwards. */
export function applyMyFocus(
  rallyId: string,
  latest: number,
  requesters: string[],
  source: "listener" | "poll" | "wake" | "expiry",
): boolean {
  const { activeRally, rallyUpdateMode, setRallyUpdateMode, setRallyBoost } =
    useAppStore.getState();
  if (activeRally?.id !== rallyId) return false;
  const leftMs = latest - Date.now();
  const isBoosted = leftMs > 0;
  if (isBoosted) setRallyBoost(latest, requesters);
  else setRallyBoost(0, []);
  const mode = isBoosted ? "boost" : "normal";
  if (mode !== rallyUpdateMode) {
    const duration = isBoosted ? ` for ${Math.round(leftMs / 1000)} s` : "";
    rlog(`[rally] cadence → ${mode}${duration} (${source})`);
    setRallyUpdateMode(mode);
  }
  clearTimeout(boostEnd);
  if (!isBoosted) return false;
  boostEnd = setTimeout(
    () => applyMyFocus(rallyId, latest, requesters, "expiry"),
    leftMs + EXPIRY_SLACK_MS,
  );
  // The wake task publishes a fix of its own.
  if (rallyUpdateMode !== "boost" && source !== "wake") {
    void publishImmediateFix("boost", LocationAccuracy.high);
  }
  return true;
}

export const startMyFocusWatch = (rallyId: string, uid: string): (() => void) =>
  onValue(
    ref(db, focusPath(rallyId, uid)),
    (snapshot) => {
      const { latest, requesters } = parseFocus(snapshot.val());
      applyMyFocus(rallyId, latest, requesters, "listener");
    },
    (error) => rwarn("[rally] focus listener cancelled:", error.message),
  );

let polledAt = 0;

/** Replaces the listener while the socket is suspended. */
export async function pollMyFocus(): Promise<void> {
  const { activeRally, rallyBoostUntil } = useAppStore.getState();
  if (!activeRally || rallyUid() === null) return;
  if (rallyBoostUntil > Date.now() || msSince(polledAt) < POLL_INTERVAL_MS) return;
  polledAt = Date.now();
  const focus = await readMyFocus();
  if (focus) applyMyFocus(focus.rallyId, focus.latest, focus.requesters, "poll");
  else if (useAppStore.getState().rallyUpdateMode === "boost") {
    applyMyFocus(activeRally.id, 0, [], "poll");
  }
}
