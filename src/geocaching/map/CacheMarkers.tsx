import { useMemo } from "react";
import type { Geocache } from "@/geocaching/model/geocache";
import { PinDots } from "@/map/pins/PinDots";
import { useMarkersInView } from "@/map/pins/useMarkersInView";
import { useM3Colors } from "@/theme/ThemeContext";
import { GeocacheMarker } from "./GeocacheMarker";

/** Several pages of results; more markers would slow the map down. */
const MAX_MARKERS = 300;

interface Props {
  caches: readonly Geocache[];
  selectedUid: string | null;
  onPress: (cache: Geocache) => void;
}

/** Markers with the caches' types, or dots if too many are in view. The selected one is on top. */
export function CacheMarkers({ caches, selectedUid, onPress }: Props) {
  const { secondaryContainer: fill, outlineVariant: border } = useM3Colors();
  const plain = useMemo(() => ({ fill, border }), [fill, border]);
  const inView = useMarkersInView(caches, MAX_MARKERS);
  const isSelected = ({ uid }: Geocache) => uid === selectedUid;
  const marked = (inView ?? []).filter((cache) => !isSelected(cache));
  return (
    <>
      <PinDots pins={caches} shown={inView === null} plain={plain} onPress={onPress} />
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
