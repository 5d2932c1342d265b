/*
 * Describes the general group of the settings tab: backup, weather modules, haptics, power,
 * language and units. Most subtitles are functions that turn the stored choice into text, so a row
 * shows its present value before its screen is opened. `isShown` takes out rows that have no use
 * on the platform or with the present settings.
 */
import { Platform } from "react-native";
import { resolveSystemLanguage, SUPPORTED_LANGUAGES } from "@/i18n/languages";
import { IS_CLOUD_SAMPLE } from "@/platform/buildSettings";
import { WEATHER_MODULE_META } from "@/rules/weatherSlots";
import { MobileVibrateIcon } from "@/shell/settings/MobileVibrateIcon";
import { unitsText } from "@/shell/settings/units";
import type { SettingsGroup } from "@/ui/settings/settingRows";

/**
 * `as const` keeps the values as literal text keys, which `t` can check, instead of widening them
 * to `string`. A new haptic profile needs an entry here, as the subtitle looks its key up without
 * a fallback.
 */
const HAPTIC_LABEL_KEY = {
  off: "settings.hapticOff",
  standard: "settings.hapticStandard",
  textured: "settings.hapticTextured",
} as const;

export const GENERAL: SettingsGroup = {
  sectionKey: "general",
  label: "settings.general",
  icon: "sliders",
  rows: [
    {
      label: "cloudBackup.title",
      // "On" needs both: backup enabled and the account still signed in. Enabled but signed out
      // reads as off, and `showDot` below marks that same case.
      subtitle: ({ cloudBackupEnabled, backupSignedOut }, t) =>
        t(
          cloudBackupEnabled && !backupSignedOut ? "cloudBackup.statusOn" : "cloudBackup.statusOff",
        ),
      icon: "cloud-arrow-up",
      iconStyle: "solid",
      // In a browser, only the local cloud's sample people can sign in.
      isShown: () => Platform.OS !== "web" || IS_CLOUD_SAMPLE,
      opens: "/cloud-backup",
      // The dot tells a backup that stopped through a sign-out from one that is simply switched
      // off, as both have the "off" subtitle.
      showDot: ({ cloudBackupEnabled, backupSignedOut }) => cloudBackupEnabled && backupSignedOut,
      searchTerms: "sync firebase restore",
    },
    {
      label: "settings.weatherModulesTitle",
      // Each stored slot value is looked up for its title key and translated first; the two
      // finished titles then go into the outer text as `slot2` and `slot3`.
      subtitle: ({ weatherSlot2, weatherSlot3 }, t) =>
        t("settings.weatherModulesSubtitle", {
          slot2: t(WEATHER_MODULE_META[weatherSlot2].titleKey),
          slot3: t(WEATHER_MODULE_META[weatherSlot3].titleKey),
        }),
      icon: "cubes-stacked",
      iconStyle: "solid",
      // The row goes away while `showWeather` is off; that switch sits in the compass group.
      isShown: ({ showWeather }) => showWeather,
      opens: "/weather-modules",
      searchTerms: "wind barometer pressure daylight sun uv visibility slots cards",
    },
    {
      label: "settings.hapticProfile",
      subtitle: ({ hapticProfile }, t) => t(HAPTIC_LABEL_KEY[hapticProfile]),
      iconNode: (color) => <MobileVibrateIcon color={color} />,
      opens: "/haptic-profile",
      searchTerms: "vibration vibrate feedback",
    },
    {
      label: "settings.powerMode",
      // Only "saver" shows the saver text; another value falls to the normal one.
      subtitle: ({ powerMode }, t) =>
        t(powerMode === "saver" ? "settings.powerSaver" : "settings.powerNormal"),
      icon: "battery-half",
      iconStyle: "solid",
      opens: "/power-mode",
      searchTerms: "battery saver",
    },
    {
      label: "settings.language",
      // Null means that the app follows the system, and the text then wraps the system language's
      // name. A stored code shows the native name of its entry in `SUPPORTED_LANGUAGES`. A code
      // without an entry falls back to the bare system name, so the subtitle isn't left undefined.
      subtitle: ({ languageOverride }, t) => {
        const system = resolveSystemLanguage().nativeName;
        return languageOverride === null
          ? t("settings.languageSystemDefault", { language: system })
          : (SUPPORTED_LANGUAGES.find(({ code }) => code === languageOverride)?.nativeName ??
              system);
      },
      icon: "language",
      iconStyle: "solid",
      opens: "/language",
      searchTerms: "translation locale",
    },
    {
      label: "settings.units",
      subtitle: unitsText,
      icon: "ruler",
      iconStyle: "solid",
      opens: "/units",
      searchTerms:
        "metric imperial nautical feet meters distance elevation speed temperature fahrenheit celsius degrees precise distances",
    },
  ],
};
