import type { Section } from "@/ui/settings/SectionFab";
import { APPEARANCE } from "./rows/appearance";
import { COMPASS } from "./rows/compass";
import { GENERAL } from "./rows/general";
import { GUESS } from "./rows/guess";
import { LEGAL } from "./rows/legal";
import { NAVIGATION } from "./rows/navigation";
import { PERMISSIONS } from "./rows/permissions";
import { PINS } from "./rows/pins";
import { SUPPORT } from "./rows/support";

/** The settings tab from top to bottom. */
export const SECTIONS: readonly Section[] = [
  { group: GENERAL, icon: "sliders" },
  { group: PINS, icon: "location-dot" },
  { group: NAVIGATION, icon: "location-arrow" },
  { group: COMPASS, icon: "compass" },
  { group: GUESS, icon: "bullseye" },
  { group: APPEARANCE, icon: "palette" },
  { group: SUPPORT, icon: "life-ring" },
  { group: LEGAL },
  { group: PERMISSIONS, icon: "shield-halved" },
];
