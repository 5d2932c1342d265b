import type { TextKey } from "@/i18n";
import { DEV_TAB_ENABLED } from "@/platform/buildFlags";
import type { StateFields } from "@/store/fields";
import type { TabName } from "@/store/types";
import type { GlyphName } from "@/ui/icons/FaIcon";

export interface Tab {
  icon: GlyphName;
  iconStyle: "solid" | "brands";
  /** Its screen is made with the first one, and is there at once when the tab is chosen. */
  isMadeAtStart: boolean;
  /** What a screen reader calls it; `a11y.tab` has the others' texts. */
  titleKey?: TextKey;
  /** A dot marks the tab for as long as something new waits there. */
  hasNews?: (state: StateFields) => boolean;
  /** The bar leaves it out while this is false. */
  isShown?: (state: StateFields) => boolean;
}

/** The tabs whose screens exist, in the order of the bar. */
export const TABS = {
  home: { icon: "location-dot", iconStyle: "solid", isMadeAtStart: true },
  map: { icon: "map-location-dot", iconStyle: "solid", isMadeAtStart: false },
  compass: { icon: "compass", iconStyle: "solid", isMadeAtStart: true },
  guess: {
    icon: "bullseye",
    iconStyle: "solid",
    isMadeAtStart: false,
    titleKey: "gameMode.guessTitle",
    isShown: (state) => state.gameModeEnabled,
  },
  settings: {
    icon: "gear",
    iconStyle: "solid",
    isMadeAtStart: false,
    hasNews: (state) => !state.hasSeenGameMode,
  },
  dev: { icon: "dev", iconStyle: "brands", isMadeAtStart: false, isShown: () => DEV_TAB_ENABLED },
} satisfies Partial<Record<TabName, Tab>>;

export type ShownTab = keyof typeof TABS;

const TAB_NAMES = Object.keys(TABS) as ShownTab[];

export function shownTabs(state: StateFields): ShownTab[] {
  return TAB_NAMES.filter((name) => {
    const { isShown }: Tab = TABS[name];
    return isShown?.(state) ?? true;
  });
}

/** Where a started app lands: the tab last used, if it is there. */
export function startTab(state: StateFields): ShownTab {
  return shownTabs(state).find((name) => name === state.lastTab) ?? "home";
}
