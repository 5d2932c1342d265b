import { lazyScreen } from "@/shell/lazyScreen";

// Loaded on the first visit, since the map engine is a third of the app's code.
export default lazyScreen(async () => (await import("@/mapTab/MapScreen")).MapScreen);
