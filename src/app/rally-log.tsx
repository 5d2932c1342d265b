/*
 * Gets the route's component from the shared `SCREENS` table, as `rally-log`.
 */
import { SCREENS } from "@/shell/screens";

export default SCREENS["rally-log"];
