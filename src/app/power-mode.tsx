/*
 * Takes the route's component from `SCREENS`, under the key `power-mode`.
 */
import { SCREENS } from "@/shell/screens";

export default SCREENS["power-mode"];
