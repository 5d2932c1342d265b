import { onValue, ref } from "firebase/database";
import { rlog } from "@/location/log";
import { getAppState } from "@/platform/appState";
import { db } from "./db";

/** Up, until the database says something else. */
let isConnected = true;
let isSuspended = false;
let isWatched = false;

/** For the life of the process. */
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
export function setRallySocketSuspended(suspended: boolean): void {
  isSuspended = suspended;
}

/** Plain requests wherever the socket can't be relied on; asked afresh by every operation. */
export const preferRestTransport = () => getAppState() !== "active" || isSuspended || !isConnected;
