import { router } from "expo-router";
import { onceHydrated, useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";

/** Lets the tabs draw first. */
const OPEN_AFTER_MS = 50;

/** True after an update, until the user has confirmed the release notes. */
function hasUnreadNews(state: StateFields): boolean {
  return state.hasCompletedOnboarding && !state.hasSeenWhatsNew110;
}

/** Opens the release notes after an update. Returns a function that cancels it. */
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
