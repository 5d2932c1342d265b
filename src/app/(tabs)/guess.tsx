import { lazyScreen } from "@/shell/lazyScreen";
import { withCountries } from "@/shell/withCountries";

export default lazyScreen(
  withCountries(async () => (await import("@/game/tab/GuessScreen")).GuessScreen),
);
