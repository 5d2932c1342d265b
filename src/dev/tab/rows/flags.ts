import type { SettingsGroup } from "@/ui/settings/settingRows";
import { english, toggle } from "./rowKinds";

export const FLAGS: SettingsGroup = {
  sectionKey: "flags",
  label: english("Feature Flags"),
  icon: "flag",
  rows: [
    toggle(
      "devGeocaching",
      "box-archive",
      "Find Geocache",
      "Reveal geocaching, new in 1.9, in the floating button's menu. Off ships it hidden",
    ),
    toggle(
      "devGuess2Full",
      "ranking-star",
      "Guess 2.0 Full",
      "Show every element of the new Guess system. Off hides the Global Leaderboards tab",
    ),
    toggle(
      "devBarometerChart",
      "gauge",
      "Barometer Chart",
      "Show the Barometer chart above the trail elevation chart in the pin sheet. Off hides it",
    ),
    toggle(
      "devRerouteButton",
      "route",
      "Reroute Button",
      "Show the Reroute button beside the route/direct toggle when navigating a Get Directions route. Off hides it",
    ),
    toggle(
      "devSearchFavorites",
      "heart",
      "Search Favorites",
      "Show favorite pins in a scrolling row under the Search field. Off hides it",
    ),
    toggle(
      "devSearchPins",
      "map-pin",
      "Pins in Search Results",
      "Match what's typed in Search against your pins and trails by name, listed above the place results. Off lists places only",
    ),
  ],
};
