/*
 * Lets `lazyScreen` import `RallyMapScreen`, which this route doesn't import statically.
 */
import { lazyScreen } from "@/shell/lazyScreen";

export default lazyScreen(async () => (await import("@/rally/map/RallyMapScreen")).RallyMapScreen);
