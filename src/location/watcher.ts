import { getAppState, onAppStateChange } from "@/platform/appState";
import { perfLog } from "@/platform/perfLog";
import { useAppStore } from "@/store/appStore";
import { type LiveWatch, startLiveWatch, tierAt, type WatchMemory } from "./liveWatch";
import { type PermissionWatch, startPermissionWatch } from "./permissionWatch";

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
    if (isOpen === (live !== null)) return;
    live?.stop();
    live = isOpen ? startLiveWatch(memory) : null;
  }

  function renewPermissionWatch() {
    permission?.stop();
    const { hasCompletedOnboarding } = useAppStore.getState();
    permission = hasCompletedOnboarding ? startPermissionWatch() : null;
  }

  function updateTier() {
    const position = useAppStore.getState().sharedUserLocation;
    const tier = position ? tierAt(position, memory.tier) : memory.tier;
    if (tier === memory.tier) return;
    memory.tier = tier;
    live?.restart();
  }

  const endStoreWatch = useAppStore.subscribe((state, previous) => {
    const changed = (...fields: (keyof typeof state)[]) =>
      fields.some((field) => state[field] !== previous[field]);

    if (changed("hasCompletedOnboarding", "devGpsKillSwitch")) renewPermissionWatch();
    const gate = [
      "hasCompletedOnboarding",
      "locationPermissionStatus",
      "devGpsKillSwitch",
      "devGpsReplayFile",
    ] as const;
    if (changed(...gate)) updateLiveWatch();
    if (changed("pins", "activeNavigationPinId", "activeNavigationTarget", "unitSystem")) {
      updateTier();
    }
    const isPowerChanged = changed("powerMode") && memory.tier !== "near";
    const screenFlags = [
      "speedReadoutActive",
      "liveTrailActive",
      "mapViewActive",
      "mapTabActive",
    ] as const;
    if (isPowerChanged || changed(...screenFlags)) live?.restart();
  });
  const endAppStateWatch = onAppStateChange((appState) => {
    updateLiveWatch();
    if (appState === "active") permission?.recheck();
  });

  updateTier();
  renewPermissionWatch();
  updateLiveWatch();

  return () => {
    endStoreWatch();
    endAppStateWatch();
    permission?.stop();
    live?.stop();
  };
}
