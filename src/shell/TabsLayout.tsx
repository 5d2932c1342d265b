/*
 * Hosts the tabs under the custom bar and mounts their screens in stages. Once the start has
 * settled, one callback allows the next group of tabs to mount and prefetches other screens. Until
 * the stored state is loaded, the tabs render without the onboarding check.
 */
import { Redirect } from "expo-router";
import { Tabs } from "expo-router/js-tabs";
import { useEffect, useState } from "react";
import { perfLog } from "@/platform/perfLog";
import { useAppStore, usePersistHydrated } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import { afterStart } from "./afterStart";
import { showUnreadNews } from "./releaseNews";
import { prefetchScreens } from "./screens";
import { SegmentedTabBar } from "./SegmentedTabBar";
import { type Tab, TABS } from "./tabs";

perfLog("LIFECYCLE", "module-import", { file: "app/(tabs)/_layout" });

export function TabsLayout() {
  const colors = useM3Colors();
  useEffect(() => perfLog("LIFECYCLE", "tabs-mount"), []);
  const [isStarted, setStarted] = useState(false);
  // Returns the cancel function as cleanup, so unmounting early drops the pending work.
  useEffect(
    () =>
      afterStart(() => {
        setStarted(true);
        prefetchScreens();
      }),
    [],
  );
  useEffect(showUnreadNews, []);
  const isLoaded = usePersistHydrated();
  const isOnboarded = useAppStore((state) => state.hasCompletedOnboarding);
  // A copied link or a bookmark can open a tab before onboarding, which starts the position watch.
  if (isLoaded && !isOnboarded) return <Redirect href="/" />;
  // A tab mounted "at start" is never lazy. One with another `mounted` value stays lazy until
  // isStarted, and one without a value waits for its first visit.
  return (
    <Tabs
      screenOptions={{
        headerShown: false,
        sceneStyle: { backgroundColor: colors.surface },
      }}
      tabBar={(props) => <SegmentedTabBar {...props} />}
    >
      {Object.entries<Tab>(TABS).map(([name, { mounted }]) => (
        <Tabs.Screen
          key={name}
          name={name}
          options={{ lazy: mounted !== "at start" && !(mounted && isStarted) }}
        />
      ))}
    </Tabs>
  );
}
