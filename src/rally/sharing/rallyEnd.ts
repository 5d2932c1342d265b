import { leaveActiveRally } from "@/account/leaveRally";
import { restRead } from "@/account/rest";
import { rlog } from "@/location/log";
import { confirmRemovedFromRally } from "@/rally/core/membership";
import { readMeta } from "@/rally/core/records";
import { useAppStore } from "@/store/appStore";

const activeRally = () => useAppStore.getState().activeRally;

/** Leaves the rally if it has expired. Returns whether it had. */
export function leaveIfOver(): boolean {
  const rally = activeRally();
  if (!rally || rally.expiresAt > Date.now()) return false;
  rlog("[rally] over:", rally.id, "— leaving it");
  useAppStore.getState().setHasRallyEnded(true);
  void leaveActiveRally();
  return true;
}

/** Takes over a new name and an earlier end. A later end is ignored: the user has not agreed to it. */
export function followMeta(rallyId: string, record: unknown): void {
  const rally = activeRally();
  const meta = readMeta(record);
  if (rally?.id !== rallyId || !meta) return;
  const { name } = meta;
  const expiresAt = Math.min(meta.expiresAt, rally.expiresAt);
  if (name !== rally.name || expiresAt !== rally.expiresAt) {
    useAppStore.getState().setActiveRally({ ...rally, name, expiresAt });
  }
  leaveIfOver();
}

async function check(rallyId: string): Promise<void> {
  const meta = await restRead(`rallies/${rallyId}/meta`);
  if (meta.ok) followMeta(rallyId, meta.value);
  if (activeRally()?.id !== rallyId || !(await confirmRemovedFromRally(rallyId))) return;
  if (activeRally()?.id !== rallyId) return;
  rlog("[rally] no longer a member of", rallyId, "— dropping it on this device");
  // Removes the position, which may still be in the database.
  await leaveActiveRally();
}

let checking: { rallyId: string; isOver: Promise<void> } | null = null;

/** Leaves the rally if it is over or the user was removed from it. Calls at the same time share a check. */
export function checkMembership(rallyId: string): Promise<void> {
  if (checking?.rallyId === rallyId) return checking.isOver;
  const own = { rallyId, isOver: check(rallyId) };
  checking = own;
  return own.isOver.finally(() => {
    if (checking === own) checking = null;
  });
}
