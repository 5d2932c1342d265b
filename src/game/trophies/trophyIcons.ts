/*
 * Maps each trophy id to the glyph that stands for it.
 */
import type { TrophyId } from "@/rules/trophies";
import type { GlyphName } from "@/ui/icons/FaIcon";

/**
 * The Record type makes a TrophyId without an icon a type error. Glyphs may repeat, as "fire" does
 * for both streaks, so a glyph doesn't identify a trophy.
 */
export const TROPHY_ICON: Record<TrophyId, GlyphName> = {
  firstPin: "location-dot",
  firstLandmark: "landmark",
  firstCountry: "earth-americas",
  streak7: "fire",
  bullseye: "bullseye",
  fiveCountries: "medal",
  precision: "crosshairs",
  streak3: "fire",
  continentNorthAmerica: "earth-americas",
  continentSouthAmerica: "earth-americas",
  continentEurope: "earth-europe",
  continentAfrica: "earth-africa",
  continentAsia: "earth-asia",
  continentOceania: "earth-oceania",
  regionCentralAmerica: "earth-americas",
  globeTrotter: "globe",
  sweepNorthAmerica: "check-double",
  sweepSouthAmerica: "check-double",
  sweepEurope: "check-double",
  sweepAfrica: "check-double",
  sweepAsia: "check-double",
  sweepOceania: "check-double",
  allCountries: "flag-checkered",
};
