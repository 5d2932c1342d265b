/*
 * Hands the map's camera and size down through a context.
 */
import { createContext, use } from "react";
import type { SharedValue } from "react-native-reanimated";
import type { MapCamera, ViewSize } from "./types";

interface Viewport extends ViewSize {
  camera: SharedValue<MapCamera | null>;
}

/** Camera and size of the surrounding `TrailMapView`, for its children. */
export const MapViewport = createContext<Viewport | null>(null);

export function useMapViewport(): Viewport {
  // The context's default is null, so use outside a provider throws here instead of returning an
  // empty viewport.
  const viewport = use(MapViewport);
  if (!viewport) throw new Error("Must be rendered in a TrailMapView");
  return viewport;
}
