import { Redirect } from "expo-router";
import type { ComponentType } from "react";

/** The shared controls, for those who build the app; the released build does not contain them. */
const Gallery: ComponentType | null = __DEV__ ? require("@/ui/gallery/Gallery").Gallery : null;

export default function GalleryRoute() {
  return Gallery ? <Gallery /> : <Redirect href="/" />;
}
