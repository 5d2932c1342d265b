import { Redirect } from "expo-router";
import { useAppStore, usePersistHydrated } from "@/store/appStore";
import { startTab } from "./tabs";

/** Sends a started app to where its user left it, as soon as the stored state is there. */
export function Index() {
  const hydrated = usePersistHydrated();
  if (!hydrated) return null;
  const { hasCompletedOnboarding, lastTab } = useAppStore.getState();
  return (
    <Redirect
      href={hasCompletedOnboarding ? `/(tabs)/${startTab(lastTab)}` : "/(onboarding)/welcome"}
    />
  );
}
