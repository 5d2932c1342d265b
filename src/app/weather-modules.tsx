/*
 * Exports the `PREFETCHED` entry whose key equals the route's name.
 */
import { PREFETCHED } from "@/shell/screens";

export default PREFETCHED["weather-modules"];
