/*
 * Describes the settings tab as data: groups of rows, without drawing the rows themselves. A row
 * either names the store field it changes, with a list of choices where it isn't a plain switch,
 * or it opens a route or runs a function. Texts are translation keys, or functions of the state
 * where they depend on a setting. The list at the end decides which groups appear and in what
 * order.
 */
import { formatTrim } from "@/compass/trim/formatTrim";
import { SliderTrimIcon } from "@/compass/trim/SliderTrimIcon";
import { openTrimSheet } from "@/compass/trim/TrimSheetHost";
import { FAB_FACE_ROW_SIZE } from "@/pins/fab/fabLayout";
import { PellmoraFabFace } from "@/pins/fab/PellmoraFabFace";
import { MAP_CREDITS, MAP_CREDITS_URL } from "@/platform/buildSettings";
import { openLink } from "@/platform/links";
import type { SettingsGroup } from "@/ui/settings/settingRows";
import { BASEMAPS, mapStyleText } from "./mapLooks";
import { chooseNextUnits, unitsText } from "./units";
import { MobileVibrateIcon } from "./MobileVibrateIcon";

/**
 * Has no search terms for the group as a whole; each row brings its own. Search terms are plain
 * English words and not translation keys, unlike the labels.
 */
const GENERAL: SettingsGroup = {
  label: "settings.general",
  rows: [
    {
      label: "settings.hapticProfile",
      // The row supplies the colour, so a drawn icon can match the glyph icons of other rows.
      iconNode: (color) => <MobileVibrateIcon color={color} />,
      field: "hapticProfile",
      choices: {
        standard: "settings.hapticStandard",
        textured: "settings.hapticTextured",
        off: "settings.hapticOff",
      },
      searchTerms: "vibration vibrate feedback",
    },
    {
      label: "settings.units",
      icon: "ruler-combined",
      value: unitsText,
      press: chooseNextUnits,
      searchTerms: "metric imperial nautical feet meters elevation",
    },
  ],
};

/**
 * Shown after the compass group although it is defined earlier, because the order comes from
 * `SETTINGS_GROUPS`. The group's search terms stand apart from those of its rows, which name what
 * is special to each row.
 */
const PINS: SettingsGroup = {
  label: "settings.pinsSection",
  searchTerms: "pellmoras locations groups trash",
  rows: [
    {
      label: "groups.manageTitle",
      subtitle: "groups.manageRowSubtitle",
      icon: "layer-group",
      opens: "/pin-groups",
      searchTerms: "groups folders favorites",
    },
    {
      label: "groups.trash",
      // Worked out from the state, so the count follows the trash: 3 deleted pins give the count
      // text with 3, and none gives the text for an empty trash.
      subtitle: ({ trashedPins }, t) =>
        trashedPins.length > 0
          ? t("groups.pinCount", { count: trashedPins.length })
          : t("groups.trashRowEmpty"),
      icon: "trash-can",
      iconStyle: "solid",
      opens: "/trash",
      searchTerms: "deleted recycle bin restore",
    },
    {
      label: "gpxImport.rowLabel",
      subtitle: "gpxImport.rowSubtitle",
      icon: "file-import",
      iconStyle: "solid",
      opens: "/import-gpx",
      searchTerms: "file track route waypoint",
    },
    {
      label: "settings.mapPreview",
      subtitle: "settings.mapPreviewSubtitle",
      icon: "map-location-dot",
      field: "mapPreview",
      searchTerms: "sheet pin trail map",
    },
  ],
};

/**
 * The first row changes its field in place, while the second opens a screen of its own and shows
 * just a status here.
 */
const NAVIGATION: SettingsGroup = {
  label: "settings.navigation",
  searchTerms: "navigate arrow eta gps route",
  rows: [
    {
      label: "settings.defaultView",
      subtitle: "settings.defaultViewSubtitle",
      icon: "arrow-up",
      field: "defaultNavView",
      choices: { arrow: "navigate.arrowMode", map: "navigate.mapMode" },
      hint: "settings.defaultViewCycleHint",
      searchTerms: "map arrow navigate",
    },
    {
      label: "settings.heading",
      icon: "compass",
      iconStyle: "solid",
      // Shows whether the compass is on without letting the row change it, since pressing the row
      // opens the route.
      value: ({ showCompass }, t) => t(showCompass ? "heading.statusOn" : "heading.statusOff"),
      opens: "/heading-strip",
      searchTerms: "tape ruler compass bearing declination",
    },
  ],
};

/**
 * The first three rows have a `field` and no choices. The last has no field; it opens a sheet and
 * reads the state for its subtitle.
 */
const COMPASS: SettingsGroup = {
  label: "settings.compassSection",
  searchTerms: "dial heading north",
  rows: [
    {
      label: "settings.showCoordinates",
      subtitle: "settings.showCoordinatesSubtitle",
      icon: "location-crosshairs",
      field: "showCoordinates",
      searchTerms: "latitude longitude gps altitude",
    },
    {
      label: "settings.sunMoon",
      subtitle: "settings.sunMoonSubtitle",
      icon: "sun",
      iconStyle: "solid",
      field: "showSunMoon",
      searchTerms: "sunrise sunset moonrise golden hour phase",
    },
    {
      label: "settings.highDetailDial",
      subtitle: "settings.highDetailDialSubtitle",
      icon: "compass",
      field: "highDetailDial",
      searchTerms: "ticks degrees",
    },
    {
      label: "settings.alignmentOverride",
      // Exactly 0 means no trim and gives the general description. Any other value, negative ones
      // included, is formatted and shown as active.
      subtitle: ({ headingTrim }, t) =>
        headingTrim === 0
          ? t("settings.alignmentOverrideSubtitle")
          : t("settings.alignmentOverrideActive", { value: formatTrim(headingTrim) }),
      // `press` gets the function itself, so the sheet opens on a press and not when this module
      // loads.
      iconNode: (color) => <SliderTrimIcon color={color} />,
      press: openTrimSheet,
      searchTerms: "trim offset calibrate magnet case",
    },
  ],
};

/**
 * Night mode and `amoledMode` depend on each other: the first disables the row of the second and
 * changes its subtitle.
 */
const APPEARANCE: SettingsGroup = {
  label: "settings.appearance",
  searchTerms: "theme colours colors look icon",
  rows: [
    {
      label: "settings.fabSide",
      subtitle: "settings.fabSideSubtitle",
      // Ignores the colour that the row offers, because the button face is shown in its own look.
      // The size comes from the layout constants of the button.
      iconNode: () => <PellmoraFabFace size={FAB_FACE_ROW_SIZE} />,
      field: "fabSide",
      choices: { right: "settings.fabSideRight", left: "settings.fabSideLeft" },
      hint: "settings.fabSideCycleHint",
      searchTerms: "button left right handed",
    },
    {
      label: "settings.nightMode",
      subtitle: "settings.nightModeSubtitle",
      icon: "moon",
      iconStyle: "solid",
      field: "nightMode",
    },
    {
      label: "settings.amoled",
      // Uses the same condition as `isDisabled` below, so that the row explains why it can't be
      // pressed. Keep the two in step.
      subtitle: ({ nightMode }, t) =>
        t(nightMode ? "settings.amoledNightModeActive" : "settings.amoledSubtitle"),
      icon: "circle-half-stroke",
      iconStyle: "solid",
      field: "amoledMode",
      // Blocks the row without touching the stored `amoledMode`, so the user's choice is still
      // there when night mode ends.
      isDisabled: ({ nightMode }) => nightMode,
    },
    {
      label: "settings.mapStyle",
      subtitle: "settings.mapStyleSubtitle",
      icon: "map",
      iconStyle: "solid",
      value: mapStyleText,
      opens: "/map-style",
      searchTerms: "basemap terrain dark light",
    },
    {
      label: "settings.mapBasemap",
      icon: "image",
      iconStyle: "solid",
      // The label is looked up by the stored value, so each basemap that can be stored needs an
      // entry in `BASEMAPS`.
      value: ({ mapBasemap }, t) => t(BASEMAPS[mapBasemap].label),
      opens: "/map-basemap",
      searchTerms: "terrain relief hillshade standard layer",
    },
    {
      label: "settings.useCustomTheme",
      subtitle: "settings.useCustomThemeSubtitle",
      icon: "palette",
      opens: "/theme-picker",
      searchTerms: "colors palette accent",
    },
  ],
};

/**
 * Holds the credit for the map data, which is shown in the row itself and not just behind a link.
 */
const LEGAL: SettingsGroup = {
  label: "settings.legal",
  searchTerms: "privacy terms licence license attribution credits",
  rows: [
    {
      label: "settings.mapData",
      // The credits are ready text and not a translation key, so they are returned from a
      // function; a bare string here would be taken for a key.
      subtitle: () => MAP_CREDITS,
      icon: "map-location-dot",
      iconStyle: "solid",
      // `void` drops the result of `openLink`, so the row neither waits for the link nor learns
      // whether it opened.
      press: () => void openLink(MAP_CREDITS_URL),
      searchTerms: "openstreetmap osm attribution",
    },
  ],
};

/** The rows of the settings tab, in their order. */
export const SETTINGS_GROUPS: readonly SettingsGroup[] = [
  GENERAL,
  NAVIGATION,
  COMPASS,
  PINS,
  APPEARANCE,
  LEGAL,
];
