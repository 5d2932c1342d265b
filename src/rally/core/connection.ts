import { forceWebSockets, getDatabase, goOffline, goOnline, onValue, ref } from "firebase/database";
import { auth } from "@/account/cloud";
import { rlog } from "@/location/log";
import { getAppState, onAppStateChange } from "@/platform/appState";
import { IS_CLOUD_SAMPLE } from "@/platform/buildSettings";

// The local cloud offers no other transport.
if (IS_CLOUD_SAMPLE) forceWebSockets();

/** The database's socket client: it reports changes at once, and keeps writes until it is connected. */
export const db = getDatabase(auth.app);

/** True until the first report. */
let isConnected = true;
let isSuspended = false;
let isWatched = false;

/** Runs until the process ends. */
export function startRallyConnectionWatch(): void {
  if (isWatched) return;
  isWatched = true;
  onValue(ref(db, ".info/connected"), (snapshot) => {
    const isUp = snapshot.val() === true;
    if (isUp !== isConnected) rlog("[rally] realtime connection", isUp ? "UP" : "DOWN");
    isConnected = isUp;
  });
}

export const isRallyConnected = () => isConnected;
export const isRallySocketSuspended = () => isSuspended;

/** Whether to read by REST, since the socket delivers nothing now. */
export const preferRestTransport = () =>
  getAppState() !== "active" || isRallySocketSuspended() || !isRallyConnected();

export const logTransport = (what: string, overRest: boolean) =>
  rlog(`[rally] ${what} via ${overRest ? "REST (socket down)" : "socket"}`);

/*
 * In the background an open socket keeps the phone awake, and it may break without notice. It is
 * suspended there, and REST requests do the work.
 */

let stopWaiting = () => {};

export function suspendRallyConnection(): void {
  if (isSuspended) return;
  isSuspended = true;
  goOffline(db);
  rlog("[rally] socket suspended — backgrounded, REST from here");
  stopWaiting = onAppStateChange((state) => {
    if (state === "active") resumeRallyConnection();
  });
}

export function resumeRallyConnection(): void {
  if (!isSuspended) return;
  stopWaiting();
  isSuspended = false;
  goOnline(db);
  rlog("[rally] socket resumed");
}

/** Timers may not have run in the background: suspends a socket that is still up there. */
export function enforceBackgroundTransport(): void {
  if (getAppState() === "active" || isSuspended) return;
  rlog("[rally] backgrounded with the socket still up — suspending now");
  suspendRallyConnection();
}

/** Ends the client's pause between two attempts to connect. */
export function nudgeRallyConnection(): void {
  if (!isRallySocketSuspended() && !isRallyConnected()) goOnline(db);
}
