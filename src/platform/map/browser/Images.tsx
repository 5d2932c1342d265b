/*
 * Stores images by name in the engine's shared map; a later one replaces its namesake, and none is
 * taken out here.
 */
import { useLayoutEffect } from "react";
import type { ImagesProps } from "@/platform/map/types";
import { useEngine } from "./engine";

export function Images({ images }: ImagesProps) {
  const { engine } = useEngine();
  useLayoutEffect(() => {
    for (const [name, image] of Object.entries(images)) engine.images.set(name, image);
  }, [engine, images]);
  return null;
}
