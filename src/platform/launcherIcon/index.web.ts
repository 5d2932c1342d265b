import carbon from "@assets/app-icons/icon-carbon.png";
import dark from "@assets/app-icons/icon-dark.png";
import light from "@assets/app-icons/icon-light.png";
import type { LauncherIcons } from "./types";

export type * from "./types";

const PICTURES = { light, dark, carbon };

/** Sets the page's favicon. */
export const setAppIcon: LauncherIcons["setAppIcon"] = async (alias) => {
  const picture = PICTURES[alias];
  const address = typeof picture === "object" && "uri" in picture ? picture.uri : undefined;
  if (!address) throw new Error("no address of the picture");
  let link = document.querySelector<HTMLLinkElement>('link[rel~="icon"]');
  if (!link) {
    link = document.createElement("link");
    link.rel = "icon";
    document.head.append(link);
  }
  link.href = address;
};
