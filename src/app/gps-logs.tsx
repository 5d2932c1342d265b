/*
 * Connects the route to the component stored as `gps-logs` in `SCREENS`.
 */
import { SCREENS } from "@/shell/screens";

export default SCREENS["gps-logs"];
