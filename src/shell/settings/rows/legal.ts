/*
 * Builds the legal group from a table of web pages and adds the weather credit as the last row.
 * Pages without an address are dropped once, when the module loads, as addresses come from the
 * build and not from the store. The remaining pages open their address outside the app.
 */
import type { TextKey } from "@/i18n";
import {
  DIRECTIONS_API_URL,
  DIRECTIONS_CREDITS,
  IS_WEATHER_SAMPLE,
  MAP_CREDITS,
  PRIVACY_URL,
  TERMS_URL,
  TERRAIN_CREDITS,
  WEATHER_API_URL,
} from "@/platform/buildSettings";
import { openLink } from "@/platform/links";
import type { GlyphName } from "@/ui/icons/FaIcon";
import type { SettingRow, SettingsGroup } from "@/ui/settings/settingRows";
import { WeatherDataRow } from "./WeatherDataRow";

interface Page {
  label: TextKey;
  icon: GlyphName;
  /**
   * Null leaves the page out of the group.
   */
  url: string | null;
  /**
   * Finished text and not a text key. The row therefore wraps it in a function, since a plain
   * string as `subtitle` is a translation key in the other groups.
   */
  credits?: string;
  searchTerms?: string;
}

/**
 * The order here is the order of the rows. The directions entry joins two values with `&&`: when
 * `DIRECTIONS_API_URL` is null, the whole address is null and the credit goes away with the
 * service.
 */
const PAGES: readonly Page[] = [
  { label: "settings.privacyPolicy", icon: "file-lines", url: PRIVACY_URL },
  { label: "settings.termsOfService", icon: "file-contract", url: TERMS_URL },
  {
    label: "settings.mapData",
    icon: "map-location-dot",
    url: MAP_CREDITS.url,
    credits: MAP_CREDITS.text,
    searchTerms: "openstreetmap osm attribution",
  },
  {
    label: "settings.elevationData",
    icon: "mountain",
    url: TERRAIN_CREDITS.url,
    credits: TERRAIN_CREDITS.text,
    searchTerms: "terrain srtm attribution",
  },
  {
    label: "settings.directionsData",
    icon: "diamond-turn-right",
    url: DIRECTIONS_API_URL && DIRECTIONS_CREDITS.url,
    credits: DIRECTIONS_CREDITS.text,
    searchTerms: "mapbox directions route attribution",
  },
];

/**
 * `flatMap` lets a page give one row or none. If one of the five pages has a null address, four
 * page rows remain, followed by the weather row, which decides through `isShown` instead.
 */
export const LEGAL: SettingsGroup = {
  sectionKey: "legal",
  label: "settings.legal",
  keywords: "privacy terms licence license attribution credits",
  rows: [
    ...PAGES.flatMap(({ label, icon, url, credits, searchTerms }): SettingRow[] =>
      url === null
        ? []
        : [
            {
              label,
              icon,
              iconStyle: "solid",
              subtitle: credits ? () => credits : undefined,
              external: true,
              onPress: () => void openLink(url),
              searchTerms,
            },
          ],
    ),
    {
      label: "settings.weatherData",
      Live: WeatherDataRow,
      // Sample weather has no provider.
      isShown: () => WEATHER_API_URL !== null && !IS_WEATHER_SAMPLE,
      searchTerms: "apple weather attribution",
    },
  ],
};
