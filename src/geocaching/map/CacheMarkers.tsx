import type { SharedValue } from "react-native-reanimated";
import type { Geocache } from "@/geocaching/model/geocache";
import { PinDots } from "@/map/pins/PinDots";
import type { ViewSize } from "@/map/pins/pinsInView";
import { useMarkViews } from "@/map/pins/useMarkViews";
import type { MapCamera } from "@/map/trailMapView/types";
import { GeocacheMarker } from "./GeocacheMarker";

/** Several pages of results; more views slow the map down. */
const MOST_VIEWS = 300;

interface Props {
  caches: readonly Geocache[];
  selectedUid: string | null;
  camera: SharedValue<MapCamera | null>;
  size: ViewSize;
  onPress: (cache: Geocache) => void;
}

/** Markers with the caches' types, or dots if too many are in view. The selected one is on top. */
export function CacheMarkers({ caches, selectedUid, camera, size, onPress }: Props) {
  const { views } = useMarkViews({ places: caches, camera, size, most: MOST_VIEWS });
  const isSelected = ({ uid }: Geocache) => uid === selectedUid;
  const marked = (views ?? []).filter((cache) => !isSelected(cache));
  return (
    <>
      <PinDots pins={caches} shown={views === null} onPress={onPress} />
      {[...marked, ...caches.filter(isSelected)].map((cache) => (
        <GeocacheMarker
          key={cache.uid}
          cache={cache}
          selected={isSelected(cache)}
          onPress={onPress}
        />
      ))}
    </>
  );
}
