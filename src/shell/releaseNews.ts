import { router } from "expo-router";
import { onceHydrated, useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";

/** After the first frame of the tabs. */
const OPEN_AFTER_MS = 50;

/** Who has set the app up before this release, and hasn't read what it brings. */
function hasUnreadNews(state: StateFields): boolean {
  return state.hasCompletedOnboarding && !state.hasSeenWhatsNew110;
}

/** Shows what is new once the tabs are there; returns the way to call it off. */
export function showUnreadNews(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = onceHydrated(() => {
    if (!hasUnreadNews(useAppStore.getState())) return;
    timer = setTimeout(() => router.push("/release-notes"), OPEN_AFTER_MS);
  });
  return () => {
    stop();
    clearTimeout(timer);
  };
}
