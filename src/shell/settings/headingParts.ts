import type { TextKey } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";

/** What stands on the heading strip, by the field that has it shown. */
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

type HeadingPart = (typeof HEADING_PARTS)[number]["field"];

/** A part counts while there is a strip; its choice outlives one that is switched off. */
export function isPartShown(state: StateFields, part: HeadingPart): boolean {
  return state.showCompass && state[part];
}

/** Whoever wants a part wants the strip. */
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

/** What the strip shows, for a line of text. */
export function headingStatus(state: StateFields): readonly TextKey[] {
  if (!state.showCompass) return ["heading.statusOff"];
  const shown = HEADING_PARTS.filter(({ field }) => isPartShown(state, field));
  return ["heading.statusOn", ...shown.map(({ status }) => status)];
}
