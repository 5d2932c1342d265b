import { useEffect } from "react";
import { useWearableSync } from "@/pins/useWearableSync";
import { fetchFontFiles } from "@/platform/fonts";
import { installFocusKeeping } from "@/platform/modalFocus";
import { perfLog } from "@/platform/perfLog";
import { FONT_FILES } from "@/theme/fontFiles";
import { installNativeErrorCapture } from "@/platform/crashCapture";
// Watches pressed keys from the start, not only from the first dialog on.
import "@/platform/modalFocus";
import { RootLayoutContent } from "./RootLayoutContent";
import { startWorkBesideScreens } from "./work";

perfLog("LIFECYCLE", "module-import", { file: "app/_layout" });
installNativeErrorCapture();
installFocusKeeping();
fetchFontFiles(FONT_FILES);

export function RootLayout() {
  return (
    <>
      <RootBackgroundWork />
      <RootLayoutContent />
    </>
  );
}

/** Background work in a component of its own, so that its hooks don't re-render the screens. */
function RootBackgroundWork() {
  useEffect(startWorkBesideScreens, []);
  useWearableSync();
  return null;
}
