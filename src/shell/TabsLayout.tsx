import { Tabs } from "expo-router/js-tabs";
import { useEffect, useState } from "react";
import { perfLog } from "@/platform/perfLog";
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
  useEffect(
    () =>
      afterStart(() => {
        setStarted(true);
        prefetchScreens();
      }),
    [],
  );
  useEffect(showUnreadNews, []);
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
