import { requireNativeModule } from "expo";
import type { LauncherIcons } from "./types";

interface LauncherIconModule {
  setIcon: (entry: string) => Promise<void>;
}

/** Ours, in modules/phone: the published one can't leave an icon that was chosen in this session. */
export const setLauncherIcon: LauncherIcons["setLauncherIcon"] = async ({ entry }) =>
  requireNativeModule<LauncherIconModule>("PellmoraLauncherIcon").setIcon(entry);
