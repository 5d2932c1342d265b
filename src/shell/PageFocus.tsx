import { usePathname } from "expo-router";
import { useLayoutEffect } from "react";
import { focusPage } from "@/platform/pageFocus";
import { TABS } from "./tabs";

/** Follows the route in a component of its own, so that the layout doesn't render with it. */
export function PageFocus() {
  const path = usePathname();
  // Runs before the closing dialogs of the previous page restore the focus.
  useLayoutEffect(() => focusPage(path, path.slice(1) in TABS), [path]);
  return null;
}
