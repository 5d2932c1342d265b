import type { StateFields } from "@/store/fields";
import type { TabName } from "@/store/types";
import type { GlyphName } from "@/ui/icons/FaIcon";
import { hasUnreadNews } from "./releaseNews";

export interface Tab {
  icon: GlyphName;
  solid: boolean;
  /** Its screen is made with the first one, and is there at once when the tab is chosen. */
  isMadeAtStart: boolean;
  /** A dot marks the tab for as long as something new waits there. */
  hasNews?: (state: StateFields) => boolean;
}

/** The tabs whose screens exist, in the order of the bar. */
export const TABS = {
  home: { icon: "location-dot", solid: true, isMadeAtStart: true },
  map: { icon: "map", solid: true, isMadeAtStart: false },
  compass: { icon: "compass", solid: true, isMadeAtStart: true },
  settings: { icon: "gear", solid: true, isMadeAtStart: false, hasNews: hasUnreadNews },
} satisfies Partial<Record<TabName, Tab>>;

export type ShownTab = keyof typeof TABS;

export function isShownTab(name: string): name is ShownTab {
  return name in TABS;
}

/** Where a started app lands: the tab last used, if it is there. */
export function startTab(lastTab: string): ShownTab {
  return isShownTab(lastTab) ? lastTab : "home";
}
