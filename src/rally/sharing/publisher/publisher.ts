import type { User } from "firebase/auth";
import { onValue, ref } from "firebase/database";
import { shallow } from "zustand/shallow";
import { leaveActiveRally } from "@/account/leaveRally";
import { registerRallyWakeToken } from "@/account/wakeToken";
import { auth } from "@/cloud/client";
import { rallyUid } from "@/cloud/credential";
import { i18n } from "@/i18n";
import { rwarn, setRallyLogTag } from "@/location/log";
import { getAppState, onAppStateChange } from "@/platform/appState";
import { onReconnect } from "@/platform/connection";
import { LocationAccuracy } from "@/platform/location/types";
import { onPushTokenChange } from "@/platform/push";
import {
  db,
  nudgeRallyConnection,
  resumeRallyConnection,
  startRallyConnectionWatch,
  suspendRallyConnection,
} from "@/rally/core/connection";
import { refreshMyBatteryFlag } from "@/rally/core/membership";
import type { RallyMembers } from "@/rally/core/records";
import { subscribeToRallyMembers } from "@/rally/core/watch";
import { publishImmediateFix } from "@/rally/sharing/immediateFix";
import { startMyFocusWatch } from "@/rally/sharing/myFocus";
import { getLastRallyPublishAt, getLastSuccessfulPublishAt } from "@/rally/sharing/publish";
import { checkMembership, applyMeta, leaveIfExpired } from "@/rally/sharing/rallyEnd";
import { notificationTexts } from "@/rally/sharing/request";
import { useAppStore } from "@/store/appStore";
import { sharingService } from "./service";
import { startWatchdog } from "./watchdog";

/** Time in the background after which the socket is suspended. */
const GRACE_MS = 20_000;
/** Longest timer for the rally's end. Timers stop while the phone sleeps, so a long one would be late. */
const MAX_TIMER_MS = 60_000;

/** Registers the push token now and when it changes, so that others can wake this phone. */
function keepWakeTokenRegistered(uid: string): () => void {
  void registerRallyWakeToken(uid);
  return onPushTokenChange((token) => void registerRallyWakeToken(uid, token));
}

/** Leaves the rally at its end. */
function watchRallyEnd(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  function wait(): void {
    clearTimeout(timer);
    const { activeRally } = useAppStore.getState();
    if (!activeRally || leaveIfExpired()) return;
    timer = setTimeout(wait, Math.min(activeRally.expiresAt - Date.now(), MAX_TIMER_MS));
  }
  wait();
  // The host may end the rally earlier.
  const stopStore = useAppStore.subscribe((state) => state.activeRally, wait);
  return () => {
    stopStore();
    clearTimeout(timer);
  };
}

/** Shares the user's position with one rally until the returned function is called. */
export function startPublisher(rallyId: string): () => void {
  let roster: RallyMembers | null = null;
  const service = sharingService(rallyId, () => roster);
  const { reconcile } = service;

  let shownTexts = "";
  /** Reconciles only if a text has changed: a pass writes the membership, which changes the roster again. */
  function updateNotification(): void {
    if (!roster) return;
    const texts = JSON.stringify(notificationTexts(roster, rallyUid()));
    if (texts === shownTexts) return;
    shownTexts = texts;
    reconcile();
  }

  function watchRally(user: User): () => void {
    const check = () => void checkMembership(rallyId);
    const stops = [
      subscribeToRallyMembers(
        rallyId,
        (members) => {
          roster = members;
          if (members[user.uid]) updateNotification();
          else check();
        },
        check,
      ),
      onValue(
        ref(db, `rallies/${rallyId}/meta`),
        (snapshot) => applyMeta(rallyId, snapshot.val()),
        (error) => rwarn("[rally] meta listener cancelled:", error.message),
      ),
      onValue(ref(db, ".info/connected"), (snapshot) => {
        const isPublished = getLastSuccessfulPublishAt() >= getLastRallyPublishAt();
        if (snapshot.val() !== true || isPublished) return;
        // Publishes a new fix, since the one that failed is outdated.
        void publishImmediateFix("immediate", LocationAccuracy.balanced);
      }),
      startMyFocusWatch(rallyId, user.uid),
      keepWakeTokenRegistered(user.uid),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }

  startRallyConnectionWatch();
  let stopRally = () => {};
  let lastUser: User | null = null;
  const stopAuth = auth.onAuthStateChanged((user) => {
    stopRally();
    // The sign-in has ended, for instance because the account was deleted on another device.
    if (lastUser && !user) void leaveActiveRally(lastUser);
    lastUser = user;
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
    // The user may have changed the system's battery settings.
    void refreshMyBatteryFlag(rallyId);
    reconcile();
  });
  const stopLanguage = i18n.onLanguageChanged(updateNotification);
  const stops = [
    stopAuth,
    stopStore,
    stopLanguage,
    stopAppState,
    // On phones, the database's client doesn't notice that the network is back.
    onReconnect(nudgeRallyConnection),
    startWatchdog(),
    watchRallyEnd(),
  ];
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
