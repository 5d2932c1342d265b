import type { ImageSourcePropType } from "react-native";

export interface LauncherIcon {
  /** Of the launcher entry in the phone's build. */
  entry: "Light" | "Dark" | "Carbon";
  picture: ImageSourcePropType;
}

export interface LauncherIcons {
  /** Changes nothing if it is shown already; fails where it can't be changed. */
  setLauncherIcon: (icon: LauncherIcon) => Promise<void>;
}
