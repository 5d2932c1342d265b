/*
 * Decides from the store and the app state when the live position watch runs and when it restarts.
 * The gate opens or closes that watch, the permission watch reports back when it has to restart,
 * and a new distance tier or a screen's needs restart it with other options. `memory` is handed to
 * each live watch in turn, so what one has learnt outlasts a restart. The returned function ends
 * the subscriptions and both watches.
 */
import { shallow } from "zustand/shallow";
import { getAppState, onAppStateChange } from "@/platform/appState";
import { perfLog } from "@/platform/perfLog";
import { type AppStoreState, useAppStore } from "@/store/appStore";
import {
  forgetOldPosition,
  type LiveWatch,
  startLiveWatch,
  tierAt,
  type WatchMemory,
} from "./liveWatch";
import { type PermissionWatch, startPermissionWatch } from "./permissionWatch";

/**
 * The gate is evaluated on many events; comparing with the last text logs it only when it has
 * changed.
 */
let lastGate = "";

/** Whether the conditions for the live watch are met. */
function isGateOpen(): boolean {
  const { hasCompletedOnboarding, locationPermissionStatus, devGpsKillSwitch, devGpsReplayFile } =
    useAppStore.getState();
  const appActive = getAppState() === "active";
  const gate = { appActive, hasCompletedOnboarding, locationPermissionStatus };
  const written = JSON.stringify(gate);
  if (written !== lastGate) perfLog("GPS", "appstate-gate", gate);
  lastGate = written;
  return (
    appActive &&
    hasCompletedOnboarding &&
    locationPermissionStatus === "granted" &&
    !devGpsKillSwitch &&
    devGpsReplayFile === null
  );
}

/** Keeps the position and the location permission in the store up to date until it is stopped. */
export function startGlobalLocationWatcher(): () => void {
  const memory: WatchMemory = { tier: "far", lastKeptMs: -Infinity, lastKeptAccuracyM: 0 };
  let live: LiveWatch | null = null;
  let permission: PermissionWatch | null = null;

  function updateLiveWatch() {
    const isOpen = isGateOpen();
    // A change that leaves the gate as it was must not reopen a running watch.
    if (isOpen === (live !== null)) return;
    live?.stop();
    // The location can be switched off in the quick settings, which don't put the app in the background.
    live = isOpen ? startLiveWatch(memory, () => permission?.recheck()) : null;
  }

  function renewPermissionWatch() {
    permission?.stop();
    const { hasCompletedOnboarding } = useAppStore.getState();
    // The live watch may have ended with the earlier grant.
    permission = hasCompletedOnboarding ? startPermissionWatch(() => live?.restart()) : null;
  }

  function updateTier() {
    const position = useAppStore.getState().sharedUserLocation;
    // Without a position there is no distance to judge, so the last tier stays.
    const tier = position ? tierAt(position, memory.tier) : memory.tier;
    if (tier === memory.tier) return;
    memory.tier = tier;
    live?.restart();
  }

  // The selectors build a new array on each call. Without `shallow`, every change in the store
  // would count as a change here.
  const onChange = (select: (state: AppStoreState) => unknown[], listener: () => void) =>
    useAppStore.subscribe(select, listener, { equalityFn: shallow });
  const endStoreWatches = [
    onChange(
      (state) => [state.hasCompletedOnboarding, state.devGpsKillSwitch],
      renewPermissionWatch,
    ),
    onChange(
      (state) => [
        state.hasCompletedOnboarding,
        state.locationPermissionStatus,
        state.devGpsKillSwitch,
        state.devGpsReplayFile,
      ],
      updateLiveWatch,
    ),
    onChange(
      (state) => [
        state.pins,
        state.activeNavigationPinId,
        state.activeNavigationTarget,
        state.unitSystem,
      ],
      updateTier,
    ),
    onChange(
      (state) => [state.powerMode],
      () => memory.tier !== "near" && live?.restart(),
    ),
    onChange(
      (state) => [
        state.speedReadoutActive,
        state.liveTrailActive,
        state.mapViewActive,
        state.mapTabActive,
      ],
      () => live?.restart(),
    ),
  ];
  const endAppStateWatch = onAppStateChange((appState) => {
    // This comes before the check for `active` because it also closes the watch when the app
    // leaves, and before `live` is read below.
    updateLiveWatch();
    if (appState !== "active") return;
    // A live watch first reads the last known position, which may be recent.
    if (!live) forgetOldPosition();
    permission?.recheck();
  });

  // The tier comes first, so that the first watch opens with the right options; `live` is still
  // null, so nothing restarts.
  updateTier();
  renewPermissionWatch();
  updateLiveWatch();

  return () => {
    // The subscriptions end first, so that no store change during the stop can open a new watch.
    for (const end of endStoreWatches) end();
    endAppStateWatch();
    permission?.stop();
    live?.stop();
  };
}
