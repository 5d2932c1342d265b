import type { TextKey } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";

/** Optional parts of the heading strip. */
export const HEADING_PARTS = [
  {
    field: "showHeadingStripPin",
    icon: "location-dot",
    label: "heading.pinLabel",
    subtitle: "heading.pinSubtitle",
    status: "heading.statusPin",
  },
  {
    field: "showHeadingSunMoon",
    icon: "sun",
    label: "heading.sunMoonLabel",
    subtitle: "heading.sunMoonSubtitle",
    status: "heading.statusSunMoon",
  },
  {
    field: "showHeadingDetails",
    icon: "ruler-horizontal",
    label: "heading.detailsLabel",
    subtitle: "heading.detailsSubtitle",
    status: "heading.statusDetails",
  },
] as const;

export type HeadingPart = (typeof HEADING_PARTS)[number]["field"];

/** Parts are shown only with the strip; their fields keep their values without it. */
export function isPartShown(state: StateFields, part: HeadingPart): boolean {
  return state.showCompass && state[part];
}

/** Changing a part also switches the strip on. */
export function showPart(part: HeadingPart, isShown: boolean): void {
  const state = useAppStore.getState();
  if (!state.showCompass) state.setShowCompass(true);
  const setters = {
    showHeadingStripPin: state.setShowHeadingStripPin,
    showHeadingSunMoon: state.setShowHeadingSunMoon,
    showHeadingDetails: state.setShowHeadingDetails,
  };
  setters[part](isShown);
}

/** Subtitle of the settings row: what the strip shows. */
export function headingStatus(state: StateFields): readonly TextKey[] {
  if (!state.showCompass) return ["heading.statusOff"];
  const shown = HEADING_PARTS.filter(({ field }) => isPartShown(state, field));
  return ["heading.statusOn", ...shown.map(({ status }) => status)];
}
