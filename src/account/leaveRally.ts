import { useAppStore } from "@/store/appStore";
import { rallyUser, restoredRallyUser } from "./credential";
import { reasonOf } from "@/lib/reasonOf";
import { removeFromCloud } from "./removals";

/**
 * All that one has written into a rally. Membership first: without it the database takes no more
 * positions, so that one still on its way can't come after the removal.
 */
export const ownRallyPaths = (rallyId: string, uid: string) =>
  ["members", "positions"].map((part) => `rallies/${rallyId}/${part}/${uid}`);

/** Ends the rally for this phone at once, and for the others as soon as they can hear of it. */
export async function leaveActiveRally(): Promise<void> {
  const { activeRally, clearActiveRally } = useAppStore.getState();
  if (!activeRally) return;
  clearActiveRally();
  const user = rallyUser() ?? (await restoredRallyUser());
  if (!user) return;
  await removeFromCloud(ownRallyPaths(activeRally.id, user.uid), user.refreshToken).catch(
    (error: unknown) => console.warn("[rally] leaving failed:", reasonOf(error)),
  );
}
