import { Tabs } from "expo-router/js-tabs";
import { useEffect } from "react";
import { perfLog } from "@/platform/perfLog";
import { useM3Colors } from "@/theme/ThemeContext";
import { SegmentedTabBar } from "./SegmentedTabBar";

perfLog("LIFECYCLE", "module-import", { file: "app/(tabs)/_layout" });

export function TabsLayout() {
  const colors = useM3Colors();
  useEffect(() => perfLog("LIFECYCLE", "tabs-mount"), []);
  return (
    <Tabs
      // Home is mounted whatever the first tab is: it carries out the launcher's shortcuts.
      screenOptions={{
        headerShown: false,
        lazy: false,
        sceneStyle: { backgroundColor: colors.surface },
      }}
      tabBar={(props) => <SegmentedTabBar {...props} />}
    >
      <Tabs.Screen name="home" />
      <Tabs.Screen name="settings" />
    </Tabs>
  );
}
