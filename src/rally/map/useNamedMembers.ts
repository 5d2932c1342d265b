import { useEffect } from "react";
import { type SharedValue, useAnimatedReaction, useSharedValue } from "react-native-reanimated";
import { namesWithRoom } from "@/map/pins/namesWithRoom";
import { hasMovedOn } from "@/map/pins/pinsInView";
import type { MapCamera } from "@/map/trailMapView/types";
import type { LatLng } from "@/geo/types";

interface Options {
  members: readonly (LatLng & { id: string; name: string })[];
  /** Of the map on which they stand. */
  camera: SharedValue<MapCamera | null>;
  viewHeight: number;
  avatarSize: number;
}

/** Whose names there is room for. It changes while the map turns, and that costs no render. */
export function useNamedMembers({ members, camera, viewHeight, avatarSize }: Options) {
  const named = useSharedValue<readonly string[]>([]);
  const lookedAt = useSharedValue<MapCamera | null>(null);
  useAnimatedReaction(
    () => ({ now: camera.get(), before: lookedAt.get() }),
    ({ now, before }) => {
      if (!now || !hasMovedOn(before, now, viewHeight)) return;
      lookedAt.set(now);
      named.set(namesWithRoom(members, now, viewHeight, avatarSize));
    },
    [members, viewHeight, avatarSize],
  );
  useEffect(() => lookedAt.set(null), [members, viewHeight, avatarSize, lookedAt]);
  return named;
}
