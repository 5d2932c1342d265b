import type { User } from "firebase/auth";
import { onValue, ref } from "firebase/database";
import { auth } from "@/account/cloud";
import { rallyUid } from "@/account/credential";
import { leaveActiveRally } from "@/account/leaveRally";
import { registerRallyWakeToken } from "@/account/wakeToken";
import { i18n } from "@/i18n";
import { rwarn, setRallyLogTag } from "@/location/log";
import { getAppState, onAppStateChange } from "@/platform/appState";
import { LocationAccuracy } from "@/platform/location/types";
import { onPushTokenChange, readPushToken } from "@/platform/push";
import {
  db,
  resumeRallyConnection,
  startRallyConnectionWatch,
  suspendRallyConnection,
} from "@/rally/core/connection";
import { refreshMyBatteryFlag } from "@/rally/core/membership";
import type { RallyMembers } from "@/rally/core/records";
import { subscribeToRallyMembers } from "@/rally/core/watch";
import { publishImmediateFix } from "@/rally/sharing/immediateFix";
import { startMyFocusWatch } from "@/rally/sharing/myFocus";
import { hasLastFailed } from "@/rally/sharing/publish";
import { checkMembership, followMeta, leaveIfOver } from "@/rally/sharing/rallyEnd";
import { notificationTexts } from "@/rally/sharing/request";
import { useAppStore } from "@/store/appStore";
import { sharingService } from "./service";
import { startWatchdog } from "./watchdog";

/** Whoever only glances at another app comes back to a socket that still holds. */
const GRACE_MS = 20_000;
/** A phone's timers stand still while it sleeps: short steps find the end soon after. */
const END_STEP_MS = 60_000;

/** Lets others wake this phone, where there are pushes. */
function keepReachable(user: User): () => void {
  const register = (token: string) => void registerRallyWakeToken(user, token);
  void readPushToken().then((token) => {
    if (token !== null) register(token);
  });
  return onPushTokenChange(register);
}

function watchEnd(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  function wait(): void {
    clearTimeout(timer);
    const { activeRally } = useAppStore.getState();
    if (!activeRally || leaveIfOver()) return;
    timer = setTimeout(wait, Math.min(activeRally.expiresAt - Date.now(), END_STEP_MS));
  }
  wait();
  // The host may end it before its time.
  const stopStore = useAppStore.subscribe((state, before) => {
    if (state.activeRally !== before.activeRally) wait();
  });
  return () => {
    stopStore();
    clearTimeout(timer);
  };
}

/** Shares the user's position with one rally until it is stopped. */
export function startPublisher(rallyId: string): () => void {
  let roster: RallyMembers | null = null;
  const service = sharingService(rallyId, () => roster);
  const { reconcile } = service;

  let shownTexts = "";
  /** Only a changed text: a pass may write the membership, and that write changes the roster again. */
  function updateNotification(): void {
    if (!roster) return;
    const texts = JSON.stringify(notificationTexts(roster, rallyUid()));
    if (texts === shownTexts) return;
    shownTexts = texts;
    reconcile();
  }

  function watchRally(user: User): () => void {
    const checkWhether = () => void checkMembership(rallyId);
    const stops = [
      subscribeToRallyMembers(
        rallyId,
        (members) => {
          roster = members;
          if (members[user.uid]) updateNotification();
          else checkWhether();
        },
        checkWhether,
      ),
      onValue(
        ref(db, `rallies/${rallyId}/meta`),
        (snapshot) => followMeta(rallyId, snapshot.val()),
        (error) => rwarn("[rally] meta listener cancelled:", error.message),
      ),
      onValue(ref(db, ".info/connected"), (snapshot) => {
        // What could not be sent is not sent later: where the user is by now is.
        if (snapshot.val() !== true || !hasLastFailed()) return;
        void publishImmediateFix("immediate", LocationAccuracy.balanced);
      }),
      startMyFocusWatch(rallyId, user.uid),
      keepReachable(user),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }

  startRallyConnectionWatch();
  let stopRally = () => {};
  let wasSignedIn = false;
  const stopAuth = auth.onAuthStateChanged((user) => {
    stopRally();
    // The account may have ended elsewhere: nobody must believe that others still see them.
    if (wasSignedIn && !user) void leaveActiveRally();
    wasSignedIn = user !== null;
    stopRally = user ? watchRally(user) : () => {};
    const name = useAppStore.getState().backupProfileName?.trim().split(/\s+/)[0];
    setRallyLogTag(name || user?.uid.slice(0, 4) || null);
  });
  const stopStore = useAppStore.subscribe((state, before) => {
    const isSame =
      state.activeRally === before.activeRally &&
      state.rallyStationary === before.rallyStationary &&
      state.devRallyNormalIntervalMs === before.devRallyNormalIntervalMs &&
      state.devRallyPauseWhenStill === before.devRallyPauseWhenStill;
    if (!isSame) reconcile();
  });

  let grace: ReturnType<typeof setTimeout> | undefined;
  const stopAppState = onAppStateChange((state) => {
    clearTimeout(grace);
    if (state !== "active") {
      grace = setTimeout(suspendRallyConnection, GRACE_MS);
      return;
    }
    // The user may come from the phone's settings for its battery.
    void refreshMyBatteryFlag(rallyId);
    reconcile();
  });
  const stopLanguage = i18n.onLanguageChanged(updateNotification);
  const stops = [stopAuth, stopStore, stopLanguage, stopAppState, startWatchdog(), watchEnd()];
  if (getAppState() === "active") resumeRallyConnection();
  reconcile();

  return () => {
    service.stop();
    for (const stop of stops) stop();
    stopRally();
    clearTimeout(grace);
    resumeRallyConnection();
  };
}
