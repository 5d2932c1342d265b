import type { TabName } from "@/store/types";
import type { GlyphName } from "@/ui/icons/FaIcon";

interface Tab {
  icon: GlyphName;
  solid: boolean;
}

/** The tabs whose screens exist, in the order of the bar. */
export const TABS = {
  home: { icon: "location-dot", solid: true },
  settings: { icon: "gear", solid: true },
} as const satisfies Partial<Record<TabName, Tab>>;

export type ShownTab = keyof typeof TABS;

export function isShownTab(name: string): name is ShownTab {
  return name in TABS;
}

/** Where a started app lands: the tab last used, if it is there. */
export function startTab(lastTab: string): ShownTab {
  return isShownTab(lastTab) ? lastTab : "home";
}
