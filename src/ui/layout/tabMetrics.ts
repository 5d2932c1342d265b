import { compactScale } from "./compactScale";

export const TAB_SIZE = 48;
export const TAB_GAP = 10;
export const TAB_PADDING = 8;
export const TAB_ICON_SIZE = 22;
/** Distance of the notification dot from the top and end of its button. */
export const TAB_BADGE_OFFSET = 11;
/** Window height at and above which the tab bar is drawn at full size. */
const TAB_BAR_DESIGN_HEIGHT = 750;
const TAB_BAR_MIN_SCALE = 0.8;

export function tabBarScale(windowHeight: number): number {
  return compactScale(windowHeight, TAB_BAR_DESIGN_HEIGHT, TAB_BAR_MIN_SCALE);
}

export function tabBarBottomGap(bottomInset: number): number {
  return Math.max(40, bottomInset + 16);
}

/** Height that a tab screen keeps free for the tab bar. */
export function tabBarClearance(windowHeight: number, bottomInset: number): number {
  return tabBarBottomGap(bottomInset) + (TAB_SIZE + 2 * TAB_PADDING) * tabBarScale(windowHeight);
}
