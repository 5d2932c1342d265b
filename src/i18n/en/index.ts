import { appIcon } from "./appIcon";
import { beta } from "./beta";
import { cloudBackup } from "./cloudBackup";
import { directions } from "./directions";
import { gameMode } from "./gameMode";
import { geocache } from "./geocache";
import { gpxImport } from "./gpxImport";
import { guess } from "./guess";
import { hapticProfile } from "./hapticProfile";
import { heading } from "./heading";
import { headingTrim } from "./headingTrim";
import { language } from "./language";
import { northReference } from "./northReference";
import { onboarding } from "./onboarding";
import { powerMode } from "./powerMode";
import { rally } from "./rally";
import { releaseNotes } from "./releaseNotes";
import { scoringHelp } from "./scoringHelp";
import { search } from "./search";
import { settings } from "./settings";
import { shortcuts } from "./shortcuts";
import { themePicker } from "./themePicker";
import { trail } from "./trail";
import { trophies } from "./trophies";
import { unitsScreen } from "./unitsScreen";
import { weatherAlert } from "./weatherAlert";
import { weatherCard } from "./weatherCard";
import { weatherModules } from "./weatherModules";

/** The English texts: the source of every other language and the last resort of each. */
export const en = {
  appIcon,
  beta,
  cloudBackup,
  directions,
  gameMode,
  geocache,
  gpxImport,
  guess,
  hapticProfile,
  heading,
  headingTrim,
  language,
  northReference,
  onboarding,
  powerMode,
  rally,
  releaseNotes,
  scoringHelp,
  search,
  settings,
  shortcuts,
  themePicker,
  trail,
  trophies,
  unitsScreen,
  weatherAlert,
  weatherCard,
  weatherModules,
};
