/*
 * Gets the route's component from `SCREENS`, where its key is `game-mode`.
 */
import { SCREENS } from "@/shell/screens";

export default SCREENS["game-mode"];
