/*
 * Connects the route to its component in `PREFETCHED`, keyed `haptic-profile`.
 */
import { PREFETCHED } from "@/shell/screens";

export default PREFETCHED["haptic-profile"];
