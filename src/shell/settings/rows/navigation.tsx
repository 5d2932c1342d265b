/*
 * Describes the navigation group: what the heading strip shows, which view opens by default and
 * which details appear on the way. Apart from the heading row, which opens its own screen, the
 * rows work directly on a stored field. The default view cycles between two named choices, and the
 * others are switches.
 */
import { headingStatus } from "@/shell/settings/headingParts";
import { HeadingStripIcon } from "@/shell/settings/HeadingStripIcon";
import { StateIcon } from "@/shell/settings/StateIcon";
import type { SettingsGroup } from "@/ui/settings/settingRows";

export const NAVIGATION: SettingsGroup = {
  sectionKey: "navigation",
  label: "settings.navigation",
  icon: "location-arrow",
  keywords: "navigate arrow eta gps route",
  rows: [
    {
      label: "settings.heading",
      // `headingStatus` gives a list of text keys for the state, and each is translated before the
      // join. Two keys read as "A · B", a single one has no separator, and an empty list gives an
      // empty subtitle.
      subtitle: (state, t) =>
        headingStatus(state)
          .map((key) => t(key))
          .join(" · "),
      iconNode: () => <HeadingStripIcon />,
      opens: "/heading",
      searchTerms: "tape compass bearing declination pin marker sun & moon navigation details",
    },
    {
      label: "settings.defaultView",
      subtitle: "settings.defaultViewSubtitle",
      // The glyph follows the stored view: "map" draws the map and another value the arrow. The
      // stored values are the keys of `choices` below, so renaming one there means changing this
      // test too.
      iconNode: (color) => (
        <StateIcon
          color={color}
          glyphOf={({ defaultNavView }) =>
            defaultNavView === "map" ? "map-location-dot" : "arrow-up"
          }
        />
      ),
      field: "defaultNavView",
      choices: { arrow: "navigate.arrowMode", map: "navigate.mapMode" },
      accessibilityHint: "settings.defaultViewCycleHint",
      searchTerms: "map arrow navigate",
    },
    {
      label: "settings.gpsQuality",
      subtitle: "settings.gpsQualitySubtitle",
      legend: "settings.gpsQualityLegend",
      icon: "ellipsis",
      iconStyle: "solid",
      field: "showGpsQuality",
      searchTerms: "accuracy signal satellites",
    },
    {
      label: "settings.showDirections",
      subtitle: "settings.showDirectionsSubtitle",
      icon: "list-ol",
      iconStyle: "solid",
      field: "showNavDirections",
      searchTerms: "steps guidance route trail checklist",
    },
    {
      label: "settings.showEta",
      subtitle: "settings.showEtaSubtitle",
      icon: "stopwatch",
      iconStyle: "solid",
      field: "showEta",
      badge: "settings.experimental",
      searchTerms: "arrival time speed",
    },
  ],
};
