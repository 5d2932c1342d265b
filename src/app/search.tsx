/*
 * Defers the import of `SearchScreen` to the loader that `lazyScreen` gets.
 */
import { lazyScreen } from "@/shell/lazyScreen";

export default lazyScreen(async () => (await import("@/search/SearchScreen")).SearchScreen);
