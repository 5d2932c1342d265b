import carbon from "@assets/app-icons/icon-carbon.png";
import dark from "@assets/app-icons/icon-dark.png";
import light from "@assets/app-icons/icon-light.png";
import type { LauncherIcon } from "@/platform/launcherIcon/types";
import type { StateFields } from "@/store/fields";

/** By the name under which the choice is stored. */
export const APP_ICONS: Readonly<Record<StateFields["appIcon"], LauncherIcon>> = {
  default: { entry: "Light", picture: light },
  dark: { entry: "Dark", picture: dark },
  carbon: { entry: "Carbon", picture: carbon },
};
