import type { ComponentType } from "react";
import { afterInteractions } from "@/ui/afterInteractions";
import { lazyScreen } from "./lazyScreen";

// Spelt out as nowhere else, so that a build without the tab is also without its code.
const HAS_DEV_TAB = __DEV__ || process.env.EXPO_PUBLIC_DEV_TAB_ENABLED === "1";

const Nothing: ComponentType = () => null;

const FROM_BELOW = {
  presentation: "fullScreenModal",
  animation: "slide_from_bottom",
} as const;

const FADE = { animation: "fade", animationDuration: 200 } as const;

/** A screen that a row of the settings leads to. */
const settingsScreen = (load: () => Promise<ComponentType>) =>
  lazyScreen({ load, comesUp: FADE, isFetchedAhead: true });

/** A screen that the developer tab leads to. */
const devScreen = (load: () => Promise<ComponentType>) =>
  lazyScreen({ load, comesUp: FADE, isFetchedAhead: false });

/** The game's screens come together with the countries. */
const withCountries = (load: () => Promise<ComponentType>) => async () => {
  const { loadCountries } = await import("@/game/countries/catalogue");
  const [screen] = await Promise.all([load(), loadCountries()]);
  return screen;
};

/**
 * The screens over the tabs, each by the name of its route, whose file in `src/app` shows it: how its
 * code loads, how it comes up, and whether that code is fetched before anybody asks for it.
 */
export const SCREENS = {
  navigate: lazyScreen({
    load: async () => (await import("@/navigate/NavigateScreen")).NavigateScreen,
    comesUp: FROM_BELOW,
    // The way back must open without a network too.
    isFetchedAhead: true,
  }),
  search: lazyScreen({
    load: async () => (await import("@/search/SearchScreen")).SearchScreen,
    comesUp: FROM_BELOW,
    // Without a network there is nothing to search in.
    isFetchedAhead: false,
  }),
  "guess-play": lazyScreen({
    load: withCountries(async () => (await import("@/game/play/GuessPlayScreen")).GuessPlayScreen),
    comesUp: FROM_BELOW,
    // Most people never play.
    isFetchedAhead: false,
  }),
  "find-geocache": lazyScreen({
    load: async () => (await import("@/geocaching/FindGeocacheScreen")).FindGeocacheScreen,
    comesUp: FROM_BELOW,
    isFetchedAhead: false,
  }),
  "game-mode": lazyScreen({
    load: withCountries(
      async () => (await import("@/game/settings/GameModeScreen")).GameModeScreen,
    ),
    comesUp: FADE,
    isFetchedAhead: false,
  }),
  scoring: settingsScreen(
    async () => (await import("@/game/settings/ScoringScreen")).ScoringScreen,
  ),
  trophies: settingsScreen(
    async () => (await import("@/game/trophies/TrophiesScreen")).TrophiesScreen,
  ),
  "theme-picker": settingsScreen(
    async () => (await import("@/shell/settings/theme/ThemePickerScreen")).ThemePickerScreen,
  ),
  "app-icon": settingsScreen(
    async () => (await import("@/shell/settings/AppIconScreen")).AppIconScreen,
  ),
  "haptic-profile": settingsScreen(
    async () => (await import("@/shell/settings/HapticProfileScreen")).HapticProfileScreen,
  ),
  "power-mode": settingsScreen(
    async () => (await import("@/shell/settings/PowerModeScreen")).PowerModeScreen,
  ),
  language: settingsScreen(
    async () => (await import("@/shell/settings/LanguageScreen")).LanguageScreen,
  ),
  units: settingsScreen(async () => (await import("@/shell/settings/UnitsScreen")).UnitsScreen),
  "cloud-backup": lazyScreen({
    load: async () => (await import("@/backup/screen/CloudBackupScreen")).CloudBackupScreen,
    comesUp: FADE,
    // It brings the cloud's client along, and is of no use without a network.
    isFetchedAhead: false,
  }),
  "weather-modules": settingsScreen(
    async () => (await import("@/shell/settings/WeatherModulesScreen")).WeatherModulesScreen,
  ),
  "weather-debug": devScreen(async () =>
    HAS_DEV_TAB ? (await import("@/dev/weather/WeatherDebugScreen")).WeatherDebugScreen : Nothing,
  ),
  "haptics-playground": devScreen(async () =>
    HAS_DEV_TAB
      ? (await import("@/dev/haptics/HapticsPlaygroundScreen")).HapticsPlaygroundScreen
      : Nothing,
  ),
  "gps-logs": devScreen(async () =>
    HAS_DEV_TAB ? (await import("@/dev/record/GpsLogsScreen")).GpsLogsScreen : Nothing,
  ),
  "delivery-log": devScreen(async () =>
    HAS_DEV_TAB ? (await import("@/dev/deliveries/DeliveryLogScreen")).DeliveryLogScreen : Nothing,
  ),
  "compass-pins": settingsScreen(
    async () => (await import("@/shell/settings/CompassPinsScreen")).CompassPinsScreen,
  ),
  heading: settingsScreen(
    async () => (await import("@/shell/settings/HeadingScreen")).HeadingScreen,
  ),
  "north-reference": settingsScreen(
    async () => (await import("@/shell/settings/NorthReferenceScreen")).NorthReferenceScreen,
  ),
  "heading-trim": settingsScreen(
    async () => (await import("@/shell/settings/HeadingTrimScreen")).HeadingTrimScreen,
  ),
  "map-style": settingsScreen(
    async () => (await import("@/shell/settings/MapLookScreens")).MapStyleScreen,
  ),
  "map-basemap": settingsScreen(
    async () => (await import("@/shell/settings/MapLookScreens")).MapBasemapScreen,
  ),
  "release-notes": lazyScreen({
    load: async () =>
      (await import("@/shell/settings/releaseNotes/ReleaseNotesScreen")).ReleaseNotesScreen,
    comesUp: { ...FADE, presentation: "fullScreenModal" },
    isFetchedAhead: false,
  }),
  "live-trail": lazyScreen({
    load: async () => (await import("@/trails/live/LiveTrailScreen")).LiveTrailScreen,
    comesUp: FROM_BELOW,
    isFetchedAhead: true,
  }),
  "rally-map": lazyScreen({
    load: async () => (await import("@/rally/map/RallyMapScreen")).RallyMapScreen,
    comesUp: FROM_BELOW,
    // Without a network there is nobody to see.
    isFetchedAhead: false,
  }),
  "rally-log": devScreen(async () =>
    HAS_DEV_TAB ? (await import("@/dev/rally/RallyLogScreen")).RallyLogScreen : Nothing,
  ),
  "import-gpx": lazyScreen({
    load: async () => (await import("@/trails/importGpx/ImportGpxScreen")).ImportGpxScreen,
    comesUp: FADE,
    isFetchedAhead: false,
  }),
  "pin-groups": lazyScreen({
    load: async () => (await import("@/pins/groupsScreen/PinGroupsScreen")).PinGroupsScreen,
    comesUp: FADE,
    isFetchedAhead: true,
  }),
  trash: lazyScreen({
    load: async () => (await import("@/pins/trash/TrashScreen")).TrashScreen,
    comesUp: FADE,
    isFetchedAhead: true,
  }),
};

/** The tabs that are not part of the start; `tabs.ts` says how the bar shows them. */
export const TAB_SCREENS = {
  map: lazyScreen({
    load: async () => (await import("@/mapTab/MapScreen")).MapScreen,
    // The map engine is as large as a third of the app: it comes with the first map.
    isFetchedAhead: false,
  }),
  compass: lazyScreen({
    load: async () => (await import("@/compass/CompassScreen")).CompassScreen,
    isFetchedAhead: true,
  }),
  guess: lazyScreen({
    load: withCountries(async () => (await import("@/game/tab/GuessScreen")).GuessScreen),
    // Most people never play.
    isFetchedAhead: false,
  }),
  settings: lazyScreen({
    load: async () => (await import("@/shell/settings/SettingsScreen")).SettingsScreen,
    isFetchedAhead: true,
  }),
  dev: lazyScreen({
    load: async () => (HAS_DEV_TAB ? (await import("@/dev/tab/DevScreen")).DevScreen : Nothing),
    isFetchedAhead: false,
  }),
};

/** Fetches ahead once the app has come to rest; returns the way to call it off. */
export function fetchScreensAhead(): () => void {
  return afterInteractions(() => {
    for (const screen of Object.values({ ...SCREENS, ...TAB_SCREENS })) {
      if (screen.isFetchedAhead) screen.fetch();
    }
  });
}
