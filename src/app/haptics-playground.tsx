/*
 * Exports the `SCREENS` entry whose key equals the route's name.
 */
import { SCREENS } from "@/shell/screens";

export default SCREENS["haptics-playground"];
