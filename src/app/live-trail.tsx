/*
 * Serves the route with the component that `PREFETCHED` holds for it.
 */
import { PREFETCHED } from "@/shell/screens";

export default PREFETCHED["live-trail"];
