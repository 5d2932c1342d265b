import { rallyUid, rallyUser } from "@/account/credential";
import { leaveActiveRally, ownRallyPaths } from "@/account/leaveRally";
import { removeFromCloud } from "@/account/removals";
import { ensureBackupSignIn } from "@/account/signIn";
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
import { checkMembership, leaveIfOver } from "@/rally/sharing/rallyEnd";
import { buildRallyRequest } from "@/rally/sharing/request";
import { useAppStore } from "@/store/appStore";

async function ensureLocationPermission(): Promise<boolean> {
  if ((await readPermission()).status === "granted") return true;
  return (await requestPermission()).status === "granted";
}

/** Keeps the background service in line with one rally, for as long as the phone takes part in it. */
export function sharingService(rallyId: string, members: () => RallyMembers | null) {
  let isStopped = false;
  const isCurrent = () => !isStopped && useAppStore.getState().activeRally?.id === rallyId;

  /** Nothing asks for positions any more once the rally was left, also while a pass is at work. */
  async function askForPositions(): Promise<void> {
    if (!isCurrent()) return;
    const request = buildRallyRequest(useAppStore.getState(), members(), rallyUid());
    setConsumerRequest(RALLY_CONSUMER, request);
    await reconcileLocationService();
  }

  async function leave(reason: string): Promise<void> {
    if (!isCurrent()) return;
    rwarn(`[rally] precondition failed — ${reason}`);
    await leaveActiveRally();
  }

  /** Others see who takes part, and at once where. */
  async function showUp(): Promise<void> {
    // Who has left on another phone, or in another window, isn't brought back by this one.
    await checkMembership(rallyId);
    if (!isCurrent()) return;
    // Who signs out meanwhile has to be known afterwards.
    const user = rallyUser();
    await writeMembership(rallyId);
    if (isCurrent()) void publishImmediateFix("immediate", LocationAccuracy.balanced);
    // Whoever left meanwhile is no member again by this.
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
      await askForPositions();
    } catch (error) {
      rerror("[rally] service start failed (continuing to publish):", error);
    }
    if (!isCurrent()) return;
    if (await ensureBackupSignIn()) await showUp();
    else await leave("not signed in");
  }

  const reconcile = serialPasses(async () => {
    if (!isCurrent() || leaveIfOver()) return;
    const isRunning = await isConsumerRunning(RALLY_CONSUMER);
    void noteRallySharingOutage(rallyId, isRunning);
    if (isRunning) await askForPositions();
    // A phone lets nobody begin to take positions from the background.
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
