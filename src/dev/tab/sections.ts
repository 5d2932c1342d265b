import type { Section } from "@/ui/settings/SectionFab";
import { DATA } from "./rows/data";
import { FLAGS } from "./rows/flags";
import { NAVIGATION } from "./rows/navigation";
import { DIAGNOSTICS, GAME, WEATHER } from "./rows/oneRow";
import { RALLY } from "./rows/rally";
import { COACH_MARKS, SIMULATED } from "./rows/simulated";
import { TOOLS } from "./rows/tools";
import { TRAILS } from "./rows/trails";

/** The developer tab from top to bottom. */
export const SECTIONS: readonly Section[] = [
  { group: DIAGNOSTICS, icon: "bug" },
  { group: FLAGS, icon: "flag" },
  { group: NAVIGATION, icon: "location-arrow" },
  { group: TRAILS, icon: "route" },
  { group: RALLY, icon: "users" },
  { group: TOOLS, icon: "screwdriver-wrench" },
  { group: SIMULATED, icon: "flask" },
  { group: COACH_MARKS, icon: "bullhorn" },
  { group: DATA, icon: "database" },
  { group: WEATHER, icon: "cloud-sun" },
  { group: GAME, icon: "trophy" },
];
