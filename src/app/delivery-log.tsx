/*
 * Looks up this route's component in `SCREENS` by the route's name.
 */
import { SCREENS } from "@/shell/screens";

export default SCREENS["delivery-log"];
