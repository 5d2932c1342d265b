import type { LauncherIcons } from "./types";

/** The page's icon, in the tab and among the bookmarks. */
export const setLauncherIcon: LauncherIcons["setLauncherIcon"] = async ({ picture }) => {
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
