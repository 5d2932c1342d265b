import { Tabs } from "expo-router/js-tabs";
import { useEffect } from "react";
import { perfLog } from "@/platform/perfLog";
import { useM3Colors } from "@/theme/ThemeContext";
import { preloadScreens } from "./lazyScreens";
import { SegmentedTabBar } from "./SegmentedTabBar";

perfLog("LIFECYCLE", "module-import", { file: "app/(tabs)/_layout" });

export function TabsLayout() {
  const colors = useM3Colors();
  useEffect(() => perfLog("LIFECYCLE", "tabs-mount"), []);
  useEffect(preloadScreens, []);
  return (
    <Tabs
      screenOptions={{
        headerShown: false,
        sceneStyle: { backgroundColor: colors.surface },
      }}
      tabBar={(props) => <SegmentedTabBar {...props} />}
    >
      {/* Mounted whatever the first tab is: a long list is there at once when it is chosen. */}
      <Tabs.Screen name="home" options={{ lazy: false }} />
      <Tabs.Screen name="settings" />
    </Tabs>
  );
}
