/** The launcher icons that the phone's build declares. */
export type LauncherAlias = "light" | "dark" | "carbon";

export interface LauncherIcons {
  /** Changes nothing if it is shown already; fails where it can't be changed. */
  setAppIcon: (alias: LauncherAlias) => Promise<void>;
}
