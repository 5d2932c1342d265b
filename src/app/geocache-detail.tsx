/*
 * Wraps the import of `GeocacheDetailScreen` in a loader for `lazyScreen`.
 */
import { lazyScreen } from "@/shell/lazyScreen";

export default lazyScreen(
  async () => (await import("@/geocaching/detail/GeocacheDetailScreen")).GeocacheDetailScreen,
);
