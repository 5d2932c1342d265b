import { requireNativeModule } from "expo";
import { quickActions } from "@/platform/quickActions";
import type { LauncherAlias, LauncherIcons } from "./types";

export type * from "./types";

interface LauncherIconModule {
  setIcon: (alias: LauncherAlias) => Promise<void>;
}

/** Uses modules/phone: the published package can't return to the icon that opened the app. */
export const setAppIcon: LauncherIcons["setAppIcon"] = async (alias) => {
  await requireNativeModule<LauncherIconModule>("PellmoraLauncherIcon").setIcon(alias);
  // Android removes the shortcuts of a launcher entry that is switched off.
  quickActions.restoreShortcuts().catch((error: unknown) => console.warn("[quick-actions]", error));
};
