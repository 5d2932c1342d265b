import type { LauncherIcons } from "./types";

export const setLauncherIcon: LauncherIcons["setLauncherIcon"] = async ({ entry }) => {
  const { getAppIconName, setAlternateAppIcon } = await import("expo-alternate-app-icons");
  // The entry by which the app was opened is the one that goes. A link or a shortcut opens it by none.
  if (getAppIconName() === null) throw new Error("opened by no launcher icon");
  await setAlternateAppIcon(entry);
};
