import { useEffect } from "react";
import { fetchFontFiles } from "@/platform/fonts";
import { perfLog } from "@/platform/perfLog";
import { FONT_FILES } from "@/theme/fontFiles";
import { installNativeErrorCapture } from "@/platform/crashCapture";
import { RootLayoutContent } from "./RootLayoutContent";
import { startWorkBesideScreens } from "./work";

perfLog("LIFECYCLE", "module-import", { file: "app/_layout" });
installNativeErrorCapture();
fetchFontFiles(FONT_FILES);

export function RootLayout() {
  useEffect(startWorkBesideScreens, []);
  return <RootLayoutContent />;
}
