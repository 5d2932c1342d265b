import { leaveActiveRally } from "@/account/leaveRally";
import { confirmRemovedFromRally } from "@/rally/core/membership";
import { readMeta } from "@/rally/core/records";
import { rlog } from "@/rally/core/log";
import { restRead } from "@/rally/core/rest";
import { useAppStore } from "@/store/appStore";

const activeRally = () => useAppStore.getState().activeRally;

/** Ends the rally for this phone when its time is over. True when it was. */
export function leaveIfOver(): boolean {
  const rally = activeRally();
  if (!rally || rally.expiresAt > Date.now()) return false;
  rlog("[rally] over:", rally.id, "— leaving it");
  void leaveActiveRally();
  return true;
}

/** The rally's own record says when it ends: its host may have ended it before its time. */
export function followMeta(rallyId: string, record: unknown): void {
  const rally = activeRally();
  const meta = readMeta(record);
  if (rally?.id !== rallyId || !meta) return;
  const { name, expiresAt } = meta;
  if (name !== rally.name || expiresAt !== rally.expiresAt) {
    useAppStore.getState().setActiveRally({ ...rally, name, expiresAt });
  }
  leaveIfOver();
}

let isChecking = false;

/** Asks the database whether the user still takes part, after a sign that they may not. */
export async function checkMembership(rallyId: string): Promise<void> {
  if (isChecking) return;
  isChecking = true;
  try {
    const meta = await restRead(`rallies/${rallyId}/meta`);
    if (meta.ok) followMeta(rallyId, meta.value);
    if (activeRally()?.id !== rallyId || !(await confirmRemovedFromRally(rallyId))) return;
    if (activeRally()?.id !== rallyId) return;
    rlog("[rally] no longer a member of", rallyId, "— dropping it on this device");
    // The position may still stand there, for whoever can read it again when the host prolongs the rally.
    await leaveActiveRally();
  } finally {
    isChecking = false;
  }
}
