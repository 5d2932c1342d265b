import { GEOCACHE_NODES } from "@/platform/listingNodes";
import { useAppStore } from "@/store/appStore";

/** Only a build that knows where geocaches are listed can look for them. */
export const useOffersGeocaches = (): boolean =>
  useAppStore((state) => state.devGeocaching) && GEOCACHE_NODES.length > 0;
