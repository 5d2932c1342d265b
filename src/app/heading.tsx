/*
 * Exports the `heading` entry of `PREFETCHED` as the route's component.
 */
import { PREFETCHED } from "@/shell/screens";

export default PREFETCHED.heading;
