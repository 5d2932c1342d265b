import { leaveActiveRally } from "@/account/leaveRally";
import { restRead } from "@/cloud/rest";
import { rlog } from "@/location/log";
import { confirmRemovedFromRally } from "@/rally/core/membership";
import { readMeta } from "@/rally/core/records";
import { useAppStore } from "@/store/appStore";

/** Largest clock error of phones that take their time from the network. */
const MAX_CLOCK_ERROR_MS = 60_000;

const activeRally = () => useAppStore.getState().activeRally;

/** Leaves the rally if it has expired. Returns whether it has. */
export function leaveIfExpired(): boolean {
  const rally = activeRally();
  if (!rally || rally.expiresAt > Date.now()) return false;
  rlog("[rally] expired:", rally.id, "— leaving it");
  useAppStore.getState().setHasRallyEnded(true);
  void leaveActiveRally();
  return true;
}

/** Applies a changed name and an earlier end. A later end is ignored: the user has not agreed to it. */
export function applyMeta(rallyId: string, record: unknown): void {
  const rally = activeRally();
  const meta = readMeta(record);
  if (rally?.id !== rallyId || !meta) return;
  const { name } = meta;
  const expiresAt = Math.min(meta.expiresAt, rally.expiresAt);
  if (name !== rally.name || expiresAt !== rally.expiresAt) {
    useAppStore.getState().setActiveRally({ ...rally, name, expiresAt });
  }
  leaveIfExpired();
}

async function check(rallyId: string): Promise<void> {
  const meta = await restRead(`rallies/${rallyId}/meta`);
  if (meta.ok) applyMeta(rallyId, meta.value);
  if (activeRally()?.id !== rallyId || !(await confirmRemovedFromRally(rallyId))) return;
  const rally = activeRally();
  if (rally?.id !== rallyId) return;
  // The database refuses members after the end, too, and its clock may be ahead.
  const hasEnded = rally.expiresAt - Date.now() < MAX_CLOCK_ERROR_MS;
  if (hasEnded) useAppStore.getState().setHasRallyEnded(true);
  rlog("[rally] no longer a member of", rallyId, "— dropping it on this device");
  // Also removes the position, which may still be in the database.
  await leaveActiveRally();
}

let checking: { rallyId: string; done: Promise<void> } | null = null;

/** Leaves the rally if it has expired or the user was removed. Concurrent calls share one check. */
export function checkMembership(rallyId: string): Promise<void> {
  if (checking?.rallyId === rallyId) return checking.done;
  const own = { rallyId, done: check(rallyId) };
  checking = own;
  return own.done.finally(() => {
    if (checking === own) checking = null;
  });
}
