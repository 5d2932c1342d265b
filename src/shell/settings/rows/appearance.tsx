/*
 * Builds the settings group for the look of the app as plain data. It is a function and not a
 * constant because the map style text depends on `dark`, so a caller has to build the group again
 * when the theme changes. Rows with `field` name a stored setting and rows with `opens` name a
 * route. Where a text depends on the stored settings, the row holds a function that gets the state
 * and the translator `t`.
 */
import { MAP_BASEMAP_LABEL_KEY, mapStyleText } from "@/shell/settings/mapLooks";
import { FAB_FACE_ROW_SIZE } from "@/ui/fab/fabLayout";
import { PellmoraFabFace } from "@/ui/fab/PellmoraFabFace";
import type { SettingsGroup } from "@/ui/settings/settingRows";

/** `dark`: whether the theme is dark. The map style "Auto" follows it. */
export const appearance = (dark: boolean): SettingsGroup => ({
  sectionKey: "appearance",
  label: "settings.appearance",
  icon: "palette",
  keywords: "theme colours colors look icon",
  rows: [
    {
      label: "settings.fabSide",
      subtitle: "settings.fabSideSubtitle",
      iconNode: () => <PellmoraFabFace size={FAB_FACE_ROW_SIZE} />,
      field: "fabSide",
      choices: { right: "settings.fabSideRight", left: "settings.fabSideLeft" },
      accessibilityHint: "settings.fabSideCycleHint",
      searchTerms: "button left right handed",
    },
    {
      label: "settings.appIcon",
      subtitle: "appIcon.description",
      icon: "mobile-screen",
      iconStyle: "solid",
      opens: "/app-icon",
      searchTerms: "launcher icon home screen",
    },
    {
      label: "settings.mapStyle",
      subtitle: "settings.mapStyleSubtitle",
      icon: "map",
      iconStyle: "solid",
      // `dark` is the value from the call that built the group, while `state` and `t` arrive with
      // each call of this function.
      value: (state, t) => mapStyleText(state, t, dark),
      opens: "/map-style",
      searchTerms: "basemap terrain dark light",
    },
    {
      label: "settings.mapBasemap",
      icon: "image",
      iconStyle: "solid",
      value: ({ mapBasemap }, t) => t(MAP_BASEMAP_LABEL_KEY[mapBasemap]),
      opens: "/map-basemap",
      searchTerms: "terrain relief hillshade standard layer",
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
      // Tests the same flag as `disabled` below, so the text changes together with the lock.
      subtitle: ({ nightMode }, t) =>
        t(nightMode ? "settings.amoledNightModeActive" : "settings.amoledSubtitle"),
      icon: "circle-half-stroke",
      iconStyle: "solid",
      field: "amoledMode",
      // This locks the row but leaves the stored `amoledMode` as it is.
      disabled: ({ nightMode }) => nightMode,
    },
    {
      label: "settings.useCustomTheme",
      subtitle: "settings.useCustomThemeSubtitle",
      icon: "palette",
      iconStyle: "solid",
      opens: "/theme-picker",
      searchTerms: "colors palette accent bold adaptive carbon",
    },
  ],
});
