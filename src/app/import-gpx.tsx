/*
 * Leaves the import of `ImportGpxScreen` to `lazyScreen`, through a loader function.
 */
import { lazyScreen } from "@/shell/lazyScreen";

export default lazyScreen(
  async () => (await import("@/trails/importGpx/ImportGpxScreen")).ImportGpxScreen,
);
