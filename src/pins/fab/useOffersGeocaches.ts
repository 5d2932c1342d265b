import { GEOCACHE_NODES } from "@/platform/listingNodes";
import { useAppStore } from "@/store/appStore";

/** True with the developer switch on and a listing node configured. */
export const useOffersGeocaches = (): boolean =>
  useAppStore((state) => state.devGeocaching) && GEOCACHE_NODES.length > 0;
