import { forceWebSockets, getDatabase, goOffline, goOnline, onValue, ref } from "firebase/database";
import { app } from "@/cloud/client";
import { rlog } from "@/location/log";
import { getAppState, onAppStateChange } from "@/platform/appState";
import { IS_CLOUD_SAMPLE } from "@/platform/buildSettings";

// The local cloud supports only WebSockets.
if (IS_CLOUD_SAMPLE) forceWebSockets();

/** The database's socket client. Used for listeners and reads; writes go by REST. */
export const db = getDatabase(app);

/** Assumed until the client's first report. */
let isConnected = true;
let isSuspended = false;
let isWatched = false;

/** Keeps `isRallyConnected` up to date for the life of the process. */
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

/** Whether to read by REST because the socket is down, or may be in the background. */
export const preferRestTransport = () =>
  getAppState() !== "active" || isRallySocketSuspended() || !isRallyConnected();

export const logTransport = (what: string, overRest: boolean) =>
  rlog(`[rally] ${what} via ${overRest ? "REST (socket down)" : "socket"}`);

let stopAppState = () => {};

/** For the background, where an open socket drains the battery and may break unnoticed. */
export function suspendRallyConnection(): void {
  if (isSuspended) return;
  isSuspended = true;
  goOffline(db);
  rlog("[rally] socket suspended — backgrounded, REST from here");
  stopAppState = onAppStateChange((state) => {
    if (state === "active") resumeRallyConnection();
  });
}

export function resumeRallyConnection(): void {
  if (!isSuspended) return;
  stopAppState();
  isSuspended = false;
  goOnline(db);
  rlog("[rally] socket resumed");
}

/** Suspends the socket in the background if the timer for it has not run there. */
export function enforceBackgroundTransport(): void {
  if (getAppState() === "active" || isSuspended) return;
  rlog("[rally] backgrounded with the socket still up — suspending now");
  suspendRallyConnection();
}

/** Makes a disconnected client try again now instead of after its retry delay. */
export function nudgeRallyConnection(): void {
  if (!isRallySocketSuspended() && !isRallyConnected()) goOnline(db);
}
