import type { TextKey } from "@/i18n";
import { DEV_TAB_ENABLED } from "@/platform/buildFlags";
import type { StateFields } from "@/store/fields";
import type { TabName } from "@/store/types";
import type { GlyphName } from "@/ui/icons/FaIcon";

export interface Tab {
  icon: GlyphName;
  iconStyle: "solid" | "brands";
  /** When the screen is mounted at the latest; without one, on the first visit. */
  mounted?: "at start" | "after start";
  /** Accessibility label; by default the text under `a11y.tab`. */
  titleKey?: TextKey;
  /** Shows a notification dot while this is true. */
  showDot?: (state: StateFields) => boolean;
  /** Left out of the tab bar while this is false. */
  isShown?: (state: StateFields) => boolean;
}

/** Tabs in the order of the tab bar. */
export const TABS = {
  home: { icon: "location-dot", iconStyle: "solid", mounted: "at start" },
  map: { icon: "map-location-dot", iconStyle: "solid" },
  compass: { icon: "compass", iconStyle: "solid", mounted: "after start" },
  guess: {
    icon: "bullseye",
    iconStyle: "solid",
    titleKey: "gameMode.guessTitle",
    isShown: (state) => state.gameModeEnabled,
  },
  settings: {
    icon: "gear",
    iconStyle: "solid",
    showDot: (state) =>
      !state.hasSeenGameMode || (state.cloudBackupEnabled && state.backupSignedOut),
  },
  dev: { icon: "dev", iconStyle: "brands", isShown: () => DEV_TAB_ENABLED },
} satisfies Partial<Record<TabName, Tab>>;

export type ShownTab = keyof typeof TABS;

const TAB_NAMES = Object.keys(TABS) as ShownTab[];

export function shownTabs(state: StateFields): ShownTab[] {
  return TAB_NAMES.filter((name) => {
    const { isShown }: Tab = TABS[name];
    return isShown?.(state) ?? true;
  });
}

/** The last used tab, or the home tab if that one isn't shown. */
export function startTab(state: StateFields): ShownTab {
  return shownTabs(state).find((name) => name === state.lastTab) ?? "home";
}
