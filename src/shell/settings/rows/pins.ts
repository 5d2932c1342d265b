/*
 * Describes the group for pins and trails: screens for groups, display range, import and trash,
 * between switches for stored fields. The subtitles for range and trash are worked out from the
 * state, so they follow a change made on the screens that these rows open.
 */
import { compassPinRangeValueLabel } from "@/geo/compassPinRange";
import { resolveUnitSystem } from "@/geo/units";
import type { SettingsGroup } from "@/ui/settings/settingRows";

export const PINS: SettingsGroup = {
  sectionKey: "pins",
  label: "settings.pinsSection",
  icon: "location-dot",
  keywords: "pellmoras locations groups trash gpx import",
  rows: [
    {
      label: "groups.manageTitle",
      subtitle: "groups.manageRowSubtitle",
      icon: "layer-group",
      iconStyle: "solid",
      opens: "/pin-groups",
      searchTerms: "groups folders favorites",
    },
    {
      label: "settings.trailsTab",
      subtitle: "settings.trailsTabSubtitle",
      icon: "route",
      iconStyle: "solid",
      field: "trailsTab",
    },
    {
      label: "settings.mapPreview",
      subtitle: "settings.mapPreviewSubtitle",
      icon: "map-location-dot",
      iconStyle: "solid",
      field: "mapPreview",
      searchTerms: "sheet pin trail map",
    },
    {
      label: "settings.pinsDisplayRange",
      // The stored unit setting is resolved to a concrete system first, as the label needs one to
      // write the distance. When `compassPinRangeValueLabel` gives null or undefined, there is no
      // limit to name, and `??` puts the "unlimited" text in its place.
      subtitle: ({ compassPinRangeM, unitSystem }, t) =>
        compassPinRangeValueLabel(compassPinRangeM, resolveUnitSystem(unitSystem)) ??
        t("compassPins.rangeUnlimited"),
      icon: "ruler-horizontal",
      iconStyle: "solid",
      opens: "/compass-pins",
      searchTerms: "markers range distance compass map unlimited",
    },
    {
      label: "settings.pinWeather",
      subtitle: "settings.pinWeatherSubtitle",
      icon: "cloud-sun",
      iconStyle: "solid",
      field: "pinWeather",
      searchTerms: "weather conditions forecast temperature sheet pin strip",
    },
    {
      label: "gpxImport.rowLabel",
      subtitle: "gpxImport.rowSubtitle",
      icon: "file-import",
      iconStyle: "solid",
      opens: "/import-gpx",
      searchTerms: "gpx import file track route waypoint pellmora alltrails gaia garmin",
    },
    {
      label: "groups.trash",
      // An empty trash gets its own text instead of a count of zero. With three pins in it, the
      // text is built from `groups.pinCount` with `count` 3.
      subtitle: ({ trashedPins }, t) =>
        trashedPins.length > 0
          ? t("groups.pinCount", { count: trashedPins.length })
          : t("groups.trashRowEmpty"),
      icon: "trash-can",
      iconStyle: "solid",
      opens: "/trash",
      searchTerms: "deleted recycle bin restore",
    },
  ],
};
