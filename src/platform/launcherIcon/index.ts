import { requireNativeModule } from "expo";
import type { LauncherAlias, LauncherIcons } from "./types";

export type * from "./types";

interface LauncherIconModule {
  setIcon: (alias: LauncherAlias) => Promise<void>;
}

/** Ours, in modules/phone: the published one can't leave an icon that was chosen in this session. */
export const setAppIcon: LauncherIcons["setAppIcon"] = async (alias) =>
  requireNativeModule<LauncherIconModule>("PellmoraLauncherIcon").setIcon(alias);
