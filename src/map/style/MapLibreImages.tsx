import { Images } from "@/platform/map";
import type { ImagesProps } from "@/platform/map/types";
import park from "@assets/map-icons/poi-park.png";
import shield from "@assets/map-icons/road-shield.png";
import dot from "@assets/map-icons/route-dot.png";

const MAP_IMAGES: ImagesProps["images"] = {
  "poi-park": { source: park },
  "route-dot": { source: dot, sdf: true },
  "road-shield": { source: shield, sdf: true },
};

/** Registers the images of the map style and the dotted lines; every map needs it as a child. */
export function MapLibreImages() {
  return <Images images={MAP_IMAGES} />;
}
