import type { ComponentType } from "react";
import { lazyScreen } from "./lazyScreen";

/**
 * Screens that people open often. Their code is loaded ahead when the app is idle, so that they open at once. The
 * others are loaded by their files in `src/app` when they are opened.
 */
export const PREFETCHED = {
  scoring: lazyScreen(async () => (await import("@/game/settings/ScoringScreen")).ScoringScreen),
  trophies: lazyScreen(async () => (await import("@/game/trophies/TrophiesScreen")).TrophiesScreen),
  "theme-picker": lazyScreen(
    async () => (await import("@/shell/settings/theme/ThemePickerScreen")).ThemePickerScreen,
  ),
  "app-icon": lazyScreen(
    async () => (await import("@/shell/settings/AppIconScreen")).AppIconScreen,
  ),
  "haptic-profile": lazyScreen(
    async () => (await import("@/shell/settings/HapticProfileScreen")).HapticProfileScreen,
  ),
  "power-mode": lazyScreen(
    async () => (await import("@/shell/settings/PowerModeScreen")).PowerModeScreen,
  ),
  language: lazyScreen(
    async () => (await import("@/shell/settings/LanguageScreen")).LanguageScreen,
  ),
  units: lazyScreen(async () => (await import("@/shell/settings/UnitsScreen")).UnitsScreen),
  "weather-modules": lazyScreen(
    async () => (await import("@/shell/settings/WeatherModulesScreen")).WeatherModulesScreen,
  ),
  "compass-pins": lazyScreen(
    async () => (await import("@/shell/settings/CompassPinsScreen")).CompassPinsScreen,
  ),
  heading: lazyScreen(async () => (await import("@/shell/settings/HeadingScreen")).HeadingScreen),
  "north-reference": lazyScreen(
    async () => (await import("@/shell/settings/NorthReferenceScreen")).NorthReferenceScreen,
  ),
  "heading-trim": lazyScreen(
    async () => (await import("@/shell/settings/HeadingTrimScreen")).HeadingTrimScreen,
  ),
  "map-style": lazyScreen(
    async () => (await import("@/shell/settings/MapLookScreens")).MapStyleScreen,
  ),
  "map-basemap": lazyScreen(
    async () => (await import("@/shell/settings/MapLookScreens")).MapBasemapScreen,
  ),
  navigate: lazyScreen(async () => (await import("@/navigate/NavigateScreen")).NavigateScreen),
  "live-trail": lazyScreen(
    async () => (await import("@/trails/live/LiveTrailScreen")).LiveTrailScreen,
  ),
  "pin-groups": lazyScreen(
    async () => (await import("@/pins/groupsScreen/PinGroupsScreen")).PinGroupsScreen,
  ),
  trash: lazyScreen(async () => (await import("@/pins/trash/TrashScreen")).TrashScreen),
  compass: lazyScreen(async () => (await import("@/compass/CompassScreen")).CompassScreen),
  settings: lazyScreen(
    async () => (await import("@/shell/settings/SettingsScreen")).SettingsScreen,
  ),
};

// The condition must be literal, so that the bundler removes the imports from release builds.
const HAS_DEV_TAB = __DEV__ || process.env.EXPO_PUBLIC_DEV_TAB_ENABLED === "1";

const Nothing: ComponentType = () => null;

export const DEV_SCREENS = {
  "weather-debug": lazyScreen(async () =>
    HAS_DEV_TAB ? (await import("@/dev/weather/WeatherDebugScreen")).WeatherDebugScreen : Nothing,
  ),
  "haptics-playground": lazyScreen(async () =>
    HAS_DEV_TAB
      ? (await import("@/dev/haptics/HapticsPlaygroundScreen")).HapticsPlaygroundScreen
      : Nothing,
  ),
  "gps-logs": lazyScreen(async () =>
    HAS_DEV_TAB ? (await import("@/dev/record/GpsLogsScreen")).GpsLogsScreen : Nothing,
  ),
  "delivery-log": lazyScreen(async () =>
    HAS_DEV_TAB ? (await import("@/dev/deliveries/DeliveryLogScreen")).DeliveryLogScreen : Nothing,
  ),
  "rally-log": lazyScreen(async () =>
    HAS_DEV_TAB ? (await import("@/dev/rally/RallyLogScreen")).RallyLogScreen : Nothing,
  ),
  dev: lazyScreen(async () =>
    HAS_DEV_TAB ? (await import("@/dev/tab/DevScreen")).DevScreen : Nothing,
  ),
};

/** Loads the code of the screens that are opened often; in development, only the map engine. */
export function prefetchScreens(): void {
  if (__DEV__) {
    // The development server takes ten seconds to bundle the map engine. If it bundled the screens, too, they would delay
    // what is opened meanwhile.
    void import("@/platform/map").then(({ loadEngine }) => loadEngine());
    return;
  }
  for (const screen of Object.values(PREFETCHED)) screen.fetch();
}
