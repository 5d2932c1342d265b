/*
 * Serves the route with the `SCREENS` entry of the same name.
 */
import { SCREENS } from "@/shell/screens";

export default SCREENS["find-geocache"];
