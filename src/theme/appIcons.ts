/*
 * Lists the launcher icons that can be chosen and ties each stored id to its label texts, its
 * launcher alias and a preview image. A stored id is looked up in the list, and the entry found
 * yields the alias.
 */
import type { ImageSourcePropType } from "react-native";
import type { TextKey } from "@/i18n";
import type { LauncherAlias } from "@/platform/launcherIcon";
import type { StateFields } from "@/store/fields";
import carbon from "@assets/app-icons/icon-carbon.png";
import dark from "@assets/app-icons/icon-dark.png";
import light from "@assets/app-icons/icon-light.png";

type AppIconId = StateFields["appIcon"];

export interface AppIconEntry {
  /** Value of the stored field. */
  id: AppIconId;
  labelKey: TextKey;
  subtitleKey: TextKey;
  /** Launcher alias with this icon. */
  pluginName: LauncherAlias;
  preview: ImageSourcePropType;
}

/**
 * The id isn't the alias: the entry stored as "default" uses the alias "light".
 */
export const DEFAULT_APP_ICON_ID: AppIconId = "default";

export const APP_ICONS: readonly AppIconEntry[] = [
  {
    id: DEFAULT_APP_ICON_ID,
    labelKey: "appIcon.lightLabel",
    subtitleKey: "appIcon.lightSubtitle",
    pluginName: "light",
    preview: light,
  },
  {
    id: "dark",
    labelKey: "appIcon.darkLabel",
    subtitleKey: "appIcon.darkSubtitle",
    pluginName: "dark",
    preview: dark,
  },
  {
    id: "carbon",
    labelKey: "appIcon.carbonLabel",
    subtitleKey: "appIcon.carbonSubtitle",
    pluginName: "carbon",
    preview: carbon,
  },
];

/**
 * Takes any string; an id without an entry gives undefined, and the caller has to handle that.
 */
export const getAppIconById = (id: string): AppIconEntry | undefined =>
  APP_ICONS.find((icon) => icon.id === id);

export const nativeIconName = (icon: AppIconEntry): LauncherAlias => icon.pluginName;
