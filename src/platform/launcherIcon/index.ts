import { requireNativeModule } from "expo";
import type { LauncherAlias, LauncherIcons } from "./types";

export type * from "./types";

interface LauncherIconModule {
  setIcon: (alias: LauncherAlias) => Promise<void>;
}

/** Uses modules/phone: the published package can't return to the icon that opened the app. */
export const setAppIcon: LauncherIcons["setAppIcon"] = async (alias) =>
  requireNativeModule<LauncherIconModule>("PellmoraLauncherIcon").setIcon(alias);
