/*
 * Keeps `GuessPlayScreen` out of this route's static imports through `lazyScreen`.
 */
import { lazyScreen } from "@/shell/lazyScreen";

export default lazyScreen(
  async () => (await import("@/game/play/GuessPlayScreen")).GuessPlayScreen,
);
