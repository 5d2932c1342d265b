import type { GlyphName } from "@/ui/icons/FaIcon";
import type { SettingsGroup } from "@/ui/settings/settingRows";
import { APPEARANCE } from "./rows/appearance";
import { COMPASS } from "./rows/compass";
import { GENERAL } from "./rows/general";
import { LEGAL } from "./rows/legal";
import { NAVIGATION } from "./rows/navigation";
import { PERMISSIONS } from "./rows/permissions";
import { PINS } from "./rows/pins";
import { SUPPORT } from "./rows/support";

export interface Section {
  group: SettingsGroup;
  /** In the section picker; one without it shows among all the others only. */
  icon?: GlyphName;
}

/** The settings tab from top to bottom. */
export const SECTIONS: readonly Section[] = [
  { group: GENERAL, icon: "sliders" },
  { group: PINS, icon: "location-dot" },
  { group: NAVIGATION, icon: "location-arrow" },
  { group: COMPASS, icon: "compass" },
  { group: APPEARANCE, icon: "palette" },
  { group: SUPPORT, icon: "life-ring" },
  { group: LEGAL },
  { group: PERMISSIONS, icon: "shield-halved" },
];
