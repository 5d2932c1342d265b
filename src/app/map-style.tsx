/*
 * Serves the route with the component that `SCREENS` holds for it.
 */
import { SCREENS } from "@/shell/screens";

export default SCREENS["map-style"];
