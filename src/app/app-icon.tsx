/*
 * Takes this route's component from `PREFETCHED`, under the route's own name.
 */
import { PREFETCHED } from "@/shell/screens";

export default PREFETCHED["app-icon"];
