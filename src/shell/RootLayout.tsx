import { useEffect } from "react";
import { useWearableSync } from "@/pins/useWearableSync";
import { installNativeErrorCapture } from "@/platform/crashCapture";
import { fetchFontFiles } from "@/platform/fonts";
import { perfLog } from "@/platform/perfLog";
import { FONT_FILES } from "@/theme/fontFiles";
import { RootLayoutContent } from "./RootLayoutContent";
import { startWorkBesideScreens } from "./work";

perfLog("LIFECYCLE", "module-import", { file: "app/_layout" });
installNativeErrorCapture();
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
