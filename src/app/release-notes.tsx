/*
 * Passes `lazyScreen` a loader that picks `ReleaseNotesScreen` from its module.
 */
import { lazyScreen } from "@/shell/lazyScreen";

export default lazyScreen(
  async () => (await import("@/shell/settings/releaseNotes/ReleaseNotesScreen")).ReleaseNotesScreen,
);
