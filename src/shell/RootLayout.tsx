import { fetchFontFiles } from "@/platform/fonts";
import { perfLog } from "@/platform/perfLog";
import { FONT_FILES } from "@/theme/fontFiles";
import { installNativeErrorCapture } from "@/platform/crashCapture";
import { RootBackgroundWork } from "./RootBackgroundWork";
import { RootLayoutContent } from "./RootLayoutContent";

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
