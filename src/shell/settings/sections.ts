import type { SettingsGroup } from "@/ui/settings/settingRows";
import { appearance } from "./rows/appearance";
import { COMPASS } from "./rows/compass";
import { GENERAL } from "./rows/general";
import { GUESS } from "./rows/guess";
import { LEGAL } from "./rows/legal";
import { NAVIGATION } from "./rows/navigation";
import { PERMISSIONS } from "./rows/permissions";
import { PINS } from "./rows/pins";
import { SUPPORT } from "./rows/support";

/** The settings tab from top to bottom. */
export const sectionsOf = (dark: boolean): readonly SettingsGroup[] => [
  GENERAL,
  PINS,
  NAVIGATION,
  COMPASS,
  GUESS,
  appearance(dark),
  SUPPORT,
  LEGAL,
  PERMISSIONS,
];
