import { leaveActiveRally, ownRallyPaths } from "@/account/leaveRally";
import { ensureBackupSignIn } from "@/account/signIn";
import { rallyUid, rallyUser } from "@/cloud/credential";
import { removeFromCloud } from "@/cloud/removals";
import { restGet } from "@/cloud/rest";
import { serialPasses } from "@/lib/serialPasses";
import { ensureNotificationPermission } from "@/location/background/notificationPermission";
import {
  isConsumerRunning,
  reconcileLocationService,
  setConsumerRequest,
} from "@/location/background/service";
import { rerror, rlog, rwarn } from "@/location/log";
import { getAppState } from "@/platform/appState";
import { LocationAccuracy, readPermission, requestPermission } from "@/platform/location";
import { writeMembership } from "@/rally/core/membership";
import type { RallyMembers } from "@/rally/core/records";
import { RALLY_CONSUMER } from "@/rally/sharing/consumer";
import { publishImmediateFix } from "@/rally/sharing/immediateFix";
import { noteRallySharingOutage } from "@/rally/sharing/outage";
import { checkMembership, leaveIfExpired } from "@/rally/sharing/rallyEnd";
import { buildRallyRequest, cadenceFromStore, notificationTexts } from "@/rally/sharing/request";
import { useAppStore } from "@/store/appStore";

export async function ensureLocationPermission(): Promise<boolean> {
  if ((await readPermission()).status === "granted") return true;
  return (await requestPermission()).status === "granted";
}

/** Runs the reconcile passes of one rally: each starts or updates the location service. */
export function sharingService(rallyId: string, members: () => RallyMembers | null) {
  let isStopped = false;
  const isCurrent = () => !isStopped && useAppStore.getState().activeRally?.id === rallyId;

  async function requestLocations(): Promise<void> {
    if (!isCurrent()) return;
    const texts = notificationTexts(members(), rallyUid());
    setConsumerRequest(RALLY_CONSUMER, buildRallyRequest({ ...cadenceFromStore(), ...texts }));
    await reconcileLocationService();
  }

  async function leave(reason: string): Promise<void> {
    if (!isCurrent()) return;
    rwarn(`[rally] precondition failed — ${reason}`);
    await leaveActiveRally();
  }

  /** Writes the membership and publishes the position. */
  async function renewMembership(): Promise<void> {
    // The user may have left on another phone or in another window.
    await checkMembership(rallyId);
    if (!isCurrent()) return;
    // Read before the write, during which the user may sign out.
    const user = rallyUser();
    const [memberPath] = user ? ownRallyPaths(rallyId, user.uid) : [];
    // If the check had no network, a write could restore a membership that was removed.
    if (memberPath && (await restGet(memberPath))) await writeMembership(rallyId);
    if (isCurrent()) void publishImmediateFix("immediate", LocationAccuracy.balanced);
    // The user left during the write, which may have restored the removed record.
    else if (user && useAppStore.getState().activeRally?.id !== rallyId) {
      await removeFromCloud(ownRallyPaths(rallyId, user.uid), user.refreshToken);
    }
  }

  async function activate(): Promise<void> {
    if (!(await ensureLocationPermission())) return leave("no location permission");
    if (!(await ensureNotificationPermission())) {
      rwarn("[rally] notifications not granted — sharing runs without its notification");
    }
    rlog("[rally] activating", rallyId, "mode", useAppStore.getState().rallyUpdateMode);
    try {
      await requestLocations();
    } catch (error) {
      rerror("[rally] service start failed (continuing to publish):", error);
    }
    if (!isCurrent()) return;
    if (await ensureBackupSignIn()) await renewMembership();
    else await leave("not signed in");
  }

  const reconcile = serialPasses(async () => {
    if (!isCurrent() || leaveIfExpired()) return;
    const isRunning = await isConsumerRunning(RALLY_CONSUMER);
    const { devRallyNormalIntervalMs } = useAppStore.getState();
    void noteRallySharingOutage(rallyId, isRunning, devRallyNormalIntervalMs);
    if (isRunning) await requestLocations();
    // Android doesn't let a location service start from the background.
    else if (getAppState() === "active") await activate();
  });

  return {
    reconcile() {
      reconcile().catch((error: unknown) =>
        rerror(`[rally] reconcile failed (intent=${rallyId}):`, error),
      );
    },
    stop() {
      isStopped = true;
    },
  };
}
