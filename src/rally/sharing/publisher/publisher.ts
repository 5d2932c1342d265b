import { shallow } from "zustand/shallow";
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

/** The socket stays open during a short visit to another app. */
const GRACE_MS = 20_000;
/** Timers stop while the phone sleeps, so a long one could fire hours late. */
const END_STEP_MS = 60_000;

/** Registers the push token, now and when it changes, so that others can wake this phone. */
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
  // The host may end the rally early.
  const stopStore = useAppStore.subscribe((state) => state.activeRally, wait);
  return () => {
    stopStore();
    clearTimeout(timer);
  };
}

/** Keeps the user's position shared with one rally until the returned function is called. */
export function startPublisher(rallyId: string): () => void {
  let roster: RallyMembers | null = null;
  const service = sharingService(rallyId, () => roster);
  const { reconcile } = service;

  let shownTexts = "";
  /** Asks for a pass only when the text has changed: the pass itself may change the roster by a write. */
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
        // A failed publish is not repeated: a current fix takes its place.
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
    // The sign-in may have ended elsewhere, and without it nothing is shared any more.
    if (wasSignedIn && !user) void leaveActiveRally();
    wasSignedIn = user !== null;
    stopRally = user ? watchRally(user) : () => {};
    const name = useAppStore.getState().backupProfileName?.trim().split(/\s+/)[0];
    setRallyLogTag(name || user?.uid.slice(0, 4) || null);
  });
  const stopStore = useAppStore.subscribe(
    (state) => [
      state.activeRally,
      state.rallyStationary,
      state.devRallyNormalIntervalMs,
      state.devRallyPauseWhenStill,
    ],
    () => reconcile(),
    { equalityFn: shallow },
  );

  let grace: ReturnType<typeof setTimeout> | undefined;
  const stopAppState = onAppStateChange((state) => {
    clearTimeout(grace);
    if (state !== "active") {
      grace = setTimeout(suspendRallyConnection, GRACE_MS);
      return;
    }
    // The user may come back from the system's battery settings.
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
