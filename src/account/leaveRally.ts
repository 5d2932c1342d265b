import { rallyUser, restoredRallyUser } from "@/cloud/credential";
import { removeFromCloud } from "@/cloud/removals";
import { reasonOf } from "@/lib/reasonOf";
import { useAppStore } from "@/store/appStore";

/**
 * Paths of the user's records in a rally, in the order of removal. Without a membership the database
 * refuses positions that arrive late.
 */
export const ownRallyPaths = (rallyId: string, uid: string) =>
  ["members", "positions"].map((part) => `rallies/${rallyId}/${part}/${uid}`);

/**
 * Clears the active rally at once and removes the user's records, later if there is no network.
 * `signedOut` is the user if they have just signed out.
 */
export async function leaveActiveRally(
  signedOut: ReturnType<typeof rallyUser> = null,
): Promise<void> {
  const { activeRally, clearActiveRally } = useAppStore.getState();
  if (!activeRally) return;
  clearActiveRally();
  const user = signedOut ?? rallyUser() ?? (await restoredRallyUser());
  if (!user) return;
  await removeFromCloud(ownRallyPaths(activeRally.id, user.uid), user.refreshToken).catch(
    (error: unknown) => console.warn("[rally] leaving failed:", reasonOf(error)),
  );
}
