import park from "@assets/map-icons/poi-park.png";
import shield from "@assets/map-icons/road-shield.png";
import dot from "@assets/map-icons/route-dot.png";
import { Images } from "@/platform/map";
import type { ImagesProps } from "@/platform/map/types";

const MAP_IMAGES: ImagesProps["images"] = {
  "poi-park": { source: park },
  "route-dot": { source: dot, sdf: true },
  "road-shield": { source: shield, sdf: true },
};

/** What the style and dotted lines draw; every map has it among its children. */
export function MapLibreImages() {
  return <Images images={MAP_IMAGES} />;
}
