import { goOffline, goOnline } from "firebase/database";
import { rlog } from "@/location/log";
import { getAppState, onAppStateChange } from "@/platform/appState";
import {
  isRallyConnected,
  isRallySocketSuspended,
  setRallySocketSuspended,
} from "@/rally/core/connection";
import { db } from "@/rally/core/db";

/* In the background the socket would keep the phone awake, and dies unnoticed: plain requests go out. */

let stopWaiting = () => {};

/** Until the app is in front again. */
export function suspendRallyConnection(): void {
  if (isRallySocketSuspended()) return;
  setRallySocketSuspended(true);
  goOffline(db);
  rlog("[rally] socket suspended — backgrounded, REST from here");
  stopWaiting = onAppStateChange((state) => {
    if (state === "active") resumeRallyConnection();
  });
}

export function resumeRallyConnection(): void {
  if (!isRallySocketSuspended()) return;
  stopWaiting();
  setRallySocketSuspended(false);
  goOnline(db);
  rlog("[rally] socket resumed");
}

/** The system may have slept through the time at which the socket was to go. */
export function enforceBackgroundTransport(): void {
  if (getAppState() === "active" || isRallySocketSuspended()) return;
  rlog("[rally] backgrounded with the socket still up — suspending now");
  suspendRallyConnection();
}

/** A socket that waits before it tries again tries now. */
export function nudgeRallyConnection(): void {
  if (!isRallySocketSuspended() && !isRallyConnected()) goOnline(db);
}
