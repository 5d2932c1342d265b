import { a11y } from "./a11y";
import { appIcon } from "./appIcon";
import { arrival } from "./arrival";
import { beta } from "./beta";
import { cardinalNames } from "./cardinalNames";
import { cardinals } from "./cardinals";
import { cardinalsRose } from "./cardinalsRose";
import { cloudBackup } from "./cloudBackup";
import { common } from "./common";
import { compass } from "./compass";
import { compassPins } from "./compassPins";
import { directions } from "./directions";
import { gameMode } from "./gameMode";
import { geocache } from "./geocache";
import { gps } from "./gps";
import { gpxImport } from "./gpxImport";
import { groups } from "./groups";
import { guess } from "./guess";
import { hapticProfile } from "./hapticProfile";
import { heading } from "./heading";
import { headingTrim } from "./headingTrim";
import { home } from "./home";
import { icons } from "./icons";
import { landmarks } from "./landmarks";
import { language } from "./language";
import { navigate } from "./navigate";
import { northReference } from "./northReference";
import { onboarding } from "./onboarding";
import { pickLocation } from "./pickLocation";
import { pinSheet } from "./pinSheet";
import { pinSort } from "./pinSort";
import { powerMode } from "./powerMode";
import { rally } from "./rally";
import { relativeTime } from "./relativeTime";
import { releaseNotes } from "./releaseNotes";
import { scoringHelp } from "./scoringHelp";
import { screenshots } from "./screenshots";
import { search } from "./search";
import { settings } from "./settings";
import { shortcuts } from "./shortcuts";
import { tabs } from "./tabs";
import { themePicker } from "./themePicker";
import { trail } from "./trail";
import { trophies } from "./trophies";
import { units } from "./units";
import { unitsScreen } from "./unitsScreen";
import { weatherAlert } from "./weatherAlert";
import { weatherCard } from "./weatherCard";
import { weatherModules } from "./weatherModules";

/** English texts: the source of all translations and their fallback. */
export const en = {
  pinSheet,
  directions,
  tabs,
  rally,
  beta,
  units,
  unitsScreen,
  onboarding,
  home,
  gameMode,
  pinSort,
  relativeTime,
  navigate,
  cardinals,
  cardinalsRose,
  compass,
  language,
  hapticProfile,
  powerMode,
  compassPins,
  weatherModules,
  weatherCard,
  weatherAlert,
  heading,
  northReference,
  headingTrim,
  cloudBackup,
  search,
  shortcuts,
  pickLocation,
  trail,
  appIcon,
  themePicker,
  arrival,
  releaseNotes,
  gps,
  settings,
  common,
  a11y,
  icons,
  groups,
  landmarks,
  geocache,
  guess,
  trophies,
  cardinalNames,
  scoringHelp,
  screenshots,
  gpxImport,
};
