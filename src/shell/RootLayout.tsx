import { perfLog } from "@/platform/perfLog";
import { installNativeErrorCapture } from "./crashCapture";
import { RootBackgroundWork } from "./RootBackgroundWork";
import { RootLayoutContent } from "./RootLayoutContent";

perfLog("LIFECYCLE", "module-import", { file: "app/_layout" });
installNativeErrorCapture();

export function RootLayout() {
  return (
    <>
      <RootBackgroundWork />
      <RootLayoutContent />
    </>
  );
}
