import type { TextKey } from "@/i18n";
import {
  DIRECTIONS_API_URL,
  DIRECTIONS_CREDITS,
  DIRECTIONS_CREDITS_URL,
  ELEVATION_CREDITS,
  ELEVATION_CREDITS_URL,
  IS_WEATHER_SAMPLE,
  MAP_CREDITS,
  MAP_CREDITS_URL,
  PRIVACY_URL,
  TERMS_URL,
  WEATHER_API_URL,
} from "@/platform/buildSettings";
import { openLink } from "@/platform/links";
import type { GlyphName } from "@/ui/icons/FaIcon";
import type { SettingRow, SettingsGroup } from "@/ui/settings/settingRows";
import { WeatherDataRow } from "./WeatherDataRow";

interface Page {
  label: TextKey;
  icon: GlyphName;
  url: string | null;
  credits?: string | null;
  searchTerms?: string;
}

const PAGES: readonly Page[] = [
  { label: "settings.privacyPolicy", icon: "file-lines", url: PRIVACY_URL },
  { label: "settings.termsOfService", icon: "file-contract", url: TERMS_URL },
  {
    label: "settings.mapData",
    icon: "map-location-dot",
    url: MAP_CREDITS_URL,
    credits: MAP_CREDITS,
    searchTerms: "openstreetmap osm attribution",
  },
  {
    label: "settings.elevationData",
    icon: "mountain",
    url: ELEVATION_CREDITS_URL,
    credits: ELEVATION_CREDITS,
    searchTerms: "terrain srtm attribution",
  },
  {
    label: "settings.directionsData",
    icon: "diamond-turn-right",
    url: DIRECTIONS_API_URL && DIRECTIONS_CREDITS_URL,
    credits: DIRECTIONS_CREDITS,
    searchTerms: "directions route attribution",
  },
];

export const LEGAL: SettingsGroup = {
  label: "settings.legal",
  searchTerms: "privacy terms licence license attribution credits",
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
              press: () => void openLink(url),
              searchTerms,
            },
          ],
    ),
    {
      label: "settings.weatherData",
      Live: WeatherDataRow,
      // Made-up weather has no provider.
      isShown: () => WEATHER_API_URL !== null && !IS_WEATHER_SAMPLE,
      searchTerms: "apple weather attribution",
    },
  ],
};
