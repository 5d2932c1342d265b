import type { Map as EngineMap } from "maplibre-gl";
import type { ImagesProps } from "@/platform/map/types";

type KnownImages = ReadonlyMap<string, ImagesProps["images"][string]>;

/** The map fetches an image when a layer first draws it. */
export function provideImages(map: EngineMap, images: KnownImages) {
  map.setMissingStyleImageResolver(async (name) => {
    const image = images.get(name);
    if (!image) return;
    // In a browser an imported picture is an object with its address.
    const { uri } = image.source as { uri: string };
    const { data } = await map.loadImage(uri);
    if (!map.hasImage(name)) map.addImage(name, data, { sdf: image.sdf ?? false });
  });
}
