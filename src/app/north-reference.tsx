/*
 * Looks up the route's component in `PREFETCHED` by the route's name.
 */
import { PREFETCHED } from "@/shell/screens";

export default PREFETCHED["north-reference"];
