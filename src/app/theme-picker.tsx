/*
 * Gets the route's component from `PREFETCHED`, where its key is `theme-picker`.
 */
import { PREFETCHED } from "@/shell/screens";

export default PREFETCHED["theme-picker"];
