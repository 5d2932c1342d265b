/*
 * Hands `lazyScreen` a loader, so importing this route doesn't load `GuessScreen`.
 */
import { lazyScreen } from "@/shell/lazyScreen";

export default lazyScreen(async () => (await import("@/game/tab/GuessScreen")).GuessScreen);
