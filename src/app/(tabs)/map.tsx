import { lazyScreen } from "@/shell/lazyScreen";

// The map engine is as large as a third of the app: it comes with the first map.
export default lazyScreen(async () => (await import("@/mapTab/MapScreen")).MapScreen);
