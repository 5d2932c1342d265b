import type { Map as EngineMap } from "maplibre-gl";
import type { ImagesProps } from "@/platform/map/types";

type KnownImages = ReadonlyMap<string, ImagesProps["images"][string]>;

/** Loads each image when a layer first draws it. */
export function provideImages(map: EngineMap, images: KnownImages) {
  map.setMissingStyleImageResolver(async (name) => {
    const image = images.get(name);
    if (!image) return;
    // On the web an imported image is an object with its URL.
    const { uri } = image.source as { uri: string };
    const { data } = await map.loadImage(uri);
    if (!map.hasImage(name)) map.addImage(name, data, { sdf: image.sdf ?? false });
  });
}
