/*
 * Loads the pictures of pins and members before their cards appear. Failures are ignored, since
 * this only saves waiting later.
 */
import { useEffect } from "react";
import { Image } from "react-native";
import type { CompassPin } from "@/compass/pins/compassPins";
import { files } from "@/platform/files";

/** Prefetches the photos of all cards. */
export function usePhotosReady(pins: readonly CompassPin[]): void {
  useEffect(() => {
    for (const { avatar, pin } of pins) {
      const { photoUri } = pin;
      if (avatar?.uri) void Image.prefetch(avatar.uri).catch(() => {});
      if (!photoUri) continue;
      // A stored photo needs a displayable URI first; null means there is nothing to fetch.
      files
        .toDisplayUri(photoUri)
        .then((uri) => uri !== null && Image.prefetch(uri))
        .catch(() => {});
    }
  }, [pins]);
}
