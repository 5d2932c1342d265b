/*
 * Describes the compass group of the settings tab as one constant, as no row needs a value from
 * outside the store. Most rows are switches on a stored field; the calibration row hands its
 * drawing to a `Live` component. North reference and alignment show their present value in the
 * subtitle and open a screen to change it. Functions in the rows read the state they are given and
 * don't change it.
 */
import { SliderTrimIcon } from "@/compass/trim/SliderTrimIcon";
import { formatTrim } from "@/compass/trim/TrimChip";
import { CompassCalibrationRow } from "@/shell/settings/permissions/CompassCalibrationRow";
import { StateIcon } from "@/shell/settings/StateIcon";
import type { SettingsGroup } from "@/ui/settings/settingRows";

export const COMPASS: SettingsGroup = {
  sectionKey: "compass",
  label: "settings.compassSection",
  icon: "compass",
  keywords: "dial heading north bearing calibrate",
  rows: [
    {
      label: "settings.calibrateCompass",
      Live: CompassCalibrationRow,
      searchTerms: "calibrate calibration accuracy interference magnet dome",
    },
    {
      label: "settings.showCoordinates",
      subtitle: "settings.showCoordinatesSubtitle",
      icon: "location-crosshairs",
      iconStyle: "solid",
      field: "showCoordinates",
      searchTerms: "gps latitude longitude position elevation",
    },
    {
      label: "settings.sunMoon",
      subtitle: "settings.sunMoonSubtitle",
      icon: "sun",
      iconStyle: "solid",
      field: "showSunMoon",
      searchTerms: "sunrise sunset golden hour",
    },
    {
      label: "settings.weather",
      subtitle: "settings.weatherSubtitle",
      icon: "wind",
      iconStyle: "solid",
      field: "showWeather",
      searchTerms: "temperature forecast",
    },
    {
      label: "settings.highDetailDial",
      subtitle: "settings.highDetailDialSubtitle",
      icon: "compass",
      iconStyle: "solid",
      field: "highDetailDial",
    },
    {
      label: "settings.compassPins",
      subtitle: "compassPins.enableSubtitle",
      icon: "location-dot",
      iconStyle: "solid",
      field: "showCompassPins",
      searchTerms: "markers dial",
    },
    {
      label: "settings.northReference",
      // Only "true" counts as true north; each other value reads as magnetic. The icon below makes
      // the same test, so the two must change together or the text and the glyph would disagree.
      subtitle: ({ northMode }, t) =>
        t(northMode === "true" ? "settings.northReferenceTrue" : "settings.northReferenceMagnetic"),
      // `iconNode` gets only the colour, so the icon receives a selector to pick its glyph from
      // the state.
      iconNode: (color) => (
        <StateIcon
          color={color}
          glyphOf={({ northMode }) => (northMode === "true" ? "n" : "magnet")}
        />
      ),
      opens: "/north-reference",
      searchTerms: "true magnetic declination",
    },
    {
      label: "settings.alignmentOverride",
      // Zero stands for no trim and shows the general explanation. Another value, negative ones
      // included, shows the active text: a `headingTrim` of -3 passes `formatTrim(-3)` into the
      // translation as `value`.
      subtitle: ({ headingTrim }, t) =>
        headingTrim === 0
          ? t("settings.alignmentOverrideSubtitle")
          : t("settings.alignmentOverrideActive", { value: formatTrim(headingTrim) }),
      iconNode: (color) => <SliderTrimIcon color={color} size={28} />,
      opens: "/heading-trim",
      searchTerms: "trim offset calibration degrees",
    },
  ],
};
