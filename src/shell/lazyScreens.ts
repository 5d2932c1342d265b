import { afterInteractions } from "@/ui/afterInteractions";
import { lazyScreen } from "./lazyScreen";

export const NavigateScreen = lazyScreen(
  async () => (await import("@/navigate/NavigateScreen")).NavigateScreen,
);
export const TrashScreen = lazyScreen(
  async () => (await import("@/pins/trash/TrashScreen")).TrashScreen,
);
export const PinGroupsScreen = lazyScreen(
  async () => (await import("@/pins/groupsScreen/PinGroupsScreen")).PinGroupsScreen,
);

/**
 * Fetches them once the app has come to rest: the way back must open without a network too. Returns
 * the way to call it off.
 */
export function preloadScreens(): () => void {
  return afterInteractions(() => {
    for (const screen of [NavigateScreen, TrashScreen, PinGroupsScreen]) screen.preload();
  });
}
