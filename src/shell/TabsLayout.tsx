import { Tabs } from "expo-router/js-tabs";
import { useEffect } from "react";
import { perfLog } from "@/platform/perfLog";
import { useM3Colors } from "@/theme/ThemeContext";
import { showUnreadNews } from "./releaseNews";
import { prefetchScreens } from "./screens";
import { SegmentedTabBar } from "./SegmentedTabBar";
import { TABS } from "./tabs";

perfLog("LIFECYCLE", "module-import", { file: "app/(tabs)/_layout" });

export function TabsLayout() {
  const colors = useM3Colors();
  useEffect(() => perfLog("LIFECYCLE", "tabs-mount"), []);
  useEffect(prefetchScreens, []);
  useEffect(showUnreadNews, []);
  return (
    <Tabs
      screenOptions={{
        headerShown: false,
        sceneStyle: { backgroundColor: colors.surface },
      }}
      tabBar={(props) => <SegmentedTabBar {...props} />}
    >
      {Object.entries(TABS).map(([name, { eager }]) => (
        <Tabs.Screen key={name} name={name} options={{ lazy: !eager }} />
      ))}
    </Tabs>
  );
}
