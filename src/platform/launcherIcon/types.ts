/** The launcher icons that the phone's build declares. */
export type LauncherAlias = "light" | "dark" | "carbon";

export interface LauncherIcons {
  /** Rejects if the icon can't be changed. */
  setAppIcon: (alias: LauncherAlias) => Promise<void>;
}
