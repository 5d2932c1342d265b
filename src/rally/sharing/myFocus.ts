import { get, onValue, ref } from "firebase/database";
import { rallyUid } from "@/account/credential";
import { restRead } from "@/account/rest";
import { rlog, rwarn } from "@/location/log";
import { LocationAccuracy } from "@/platform/location";
import { preferRestTransport } from "@/rally/core/connection";
import { db } from "@/rally/core/db";
import { msSince } from "@/lib/msSince";
import { useAppStore } from "@/store/appStore";
import { publishImmediateFix } from "./immediateFix";
import { type Focus, parseFocus } from "./parseFocus";

/* Others ask for faster updates while they look at this phone's position. */

const POLL_MS = 15_000;
/** Past the end, so that it counts as over by then. */
const AFTER_END_MS = 250;

type Source = "listener" | "poll" | "wake" | "expiry";

const focusPath = (rallyId: string, uid: string) => `rallies/${rallyId}/focus/${uid}`;

/** Who asks just now; null when that can't be told. */
export async function readMyFocus(): Promise<Focus | null> {
  const rallyId = useAppStore.getState().activeRally?.id;
  const uid = rallyUid();
  if (rallyId === undefined || uid === null) return null;
  const path = focusPath(rallyId, uid);
  if (preferRestTransport()) {
    rlog("[rally] focus via REST (socket down)");
    const read = await restRead(path);
    return read.ok ? parseFocus(read.value, Date.now()) : null;
  }
  return get(ref(db, path)).then(
    (snapshot) => parseFocus(snapshot.val(), Date.now()),
    () => null,
  );
}

let boostEnd: ReturnType<typeof setTimeout> | undefined;

/** Shares faster for as long as somebody asks for it. True when it does so from now on. */
export function applyMyFocus(rallyId: string, focus: Focus, source: Source): boolean {
  const { activeRally, rallyUpdateMode, setRallyUpdateMode, setRallyBoost } =
    useAppStore.getState();
  if (activeRally?.id !== rallyId) return false;
  const leftMs = focus.latest - Date.now();
  const isBoosted = leftMs > 0;
  if (isBoosted) setRallyBoost(focus.latest, focus.requesters);
  else setRallyBoost(0, []);
  const mode = isBoosted ? "boost" : "normal";
  if (mode !== rallyUpdateMode) {
    const until = isBoosted ? ` for ${Math.round(leftMs / 1000)} s` : "";
    rlog(`[rally] cadence → ${mode}${until} (${source})`);
    setRallyUpdateMode(mode);
  }
  clearTimeout(boostEnd);
  if (isBoosted) {
    boostEnd = setTimeout(() => applyMyFocus(rallyId, focus, "expiry"), leftMs + AFTER_END_MS);
  }
  // A push has its own answer.
  if (isBoosted && rallyUpdateMode !== "boost" && source !== "wake") {
    void publishImmediateFix("boost", LocationAccuracy.high);
  }
  return isBoosted;
}

export const startMyFocusWatch = (rallyId: string, uid: string): (() => void) =>
  onValue(
    ref(db, focusPath(rallyId, uid)),
    (snapshot) => applyMyFocus(rallyId, parseFocus(snapshot.val(), Date.now()), "listener"),
    (error) => rwarn("[rally] focus listener cancelled:", error.message),
  );

let polledAt = 0;

/** Looks for what the listener can't hear while the socket is away. */
export async function pollMyFocus(): Promise<void> {
  const { activeRally, rallyBoostUntil } = useAppStore.getState();
  if (!activeRally || rallyUid() === null) return;
  if (rallyBoostUntil > Date.now() || msSince(polledAt) < POLL_MS) return;
  polledAt = Date.now();
  const focus = await readMyFocus();
  if (focus) applyMyFocus(activeRally.id, focus, "poll");
  else if (useAppStore.getState().rallyUpdateMode === "boost") {
    applyMyFocus(activeRally.id, { latest: 0, requesters: [] }, "poll");
  }
}
