import { Redirect } from "expo-router";
import type { ComponentType } from "react";

/** Gallery of the shared controls; only in development builds. */
const Gallery: ComponentType | null = __DEV__ ? require("@/ui/gallery/Gallery").Gallery : null;

export default function GalleryRoute() {
  return Gallery ? <Gallery /> : <Redirect href="/" />;
}
