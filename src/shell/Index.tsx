import { Redirect } from "expo-router";
import { useTextsReady } from "@/i18n";
import { useAppStore, usePersistHydrated } from "@/store/appStore";
import { startTab } from "./tabs";

function startPlace() {
  const state = useAppStore.getState();
  return state.hasCompletedOnboarding
    ? (`/(tabs)/${startTab(state)}` as const)
    : "/(onboarding)/welcome";
}

/** Index route: opens the welcome screen or the last tab once the stored state has loaded. */
export function Index() {
  const hydrated = usePersistHydrated();
  const textsReady = useTextsReady();
  return hydrated && textsReady ? <Redirect href={startPlace()} /> : null;
}
