import { type ReactNode, useState } from "react";
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import Animated from "react-native-reanimated";
import { useActivePins, useCompassPins } from "@/compass/pins/CompassPinsContext";
import { HEADER_HEIGHT } from "@/compass/layout/dialFit";
import { useDialRoom } from "@/compass/layout/useDialRoom";
import { CelestialCard } from "@/compass/sky/CelestialReveal";
import { useSky } from "@/compass/sky/SkyContext";
import { PhotoViewerModal } from "@/pins/photo/PhotoViewerModal";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { MakesWay } from "./MakesWay";
import { CARD_HEIGHT, PinCard } from "./PinCard";
import { useFade } from "./useFade";
import { useLatest } from "./useLatest";
import { usePhotosReady } from "./usePhotosReady";

/** More would reach into the dial, or what stands beside it; the last card counts the rest. */
const MAX_CARDS = 3;
const MAX_CARDS_TIGHT = 2;

interface Props {
  /** The title, which the card of the nearest pin replaces. */
  children: ReactNode;
}

/** In place of the title: the nearest of the pins that the phone points at. */
export function PinReveal({ children }: Props) {
  const { activeCluster } = useActivePins();
  const { shownBody } = useSky();
  usePhotosReady(useCompassPins().dial);
  // Two controls stand side by side on a small screen, else one below the other.
  const controlsWidth = (useDialRoom().isTight ? 2 : 1) * CONTROL_WIDTH;
  return (
    <View style={styles.area}>
      <MakesWay isCovered={activeCluster !== null || shownBody !== null}>{children}</MakesWay>
      <Cards from={0} to={1} style={[styles.first, { end: EDGE + controlsWidth }]} />
      <CelestialCard />
    </View>
  );
}

/** In place of what stands below the title: the other pins of the same direction. */
export function FurtherPinCards() {
  const { isTight } = useDialRoom();
  return <Cards from={1} style={[styles.further, !isTight && { end: CONTROL_WIDTH }]} />;
}

interface CardsProps {
  from: number;
  to?: number;
  style: StyleProp<ViewStyle>;
}

function Cards({ from, to, style }: CardsProps) {
  const maxCards = useDialRoom().isTight ? MAX_CARDS_TIGHT : MAX_CARDS;
  const { activeCluster } = useActivePins();
  const fade = useFade(activeCluster !== null);
  const pins = useLatest(activeCluster)?.pins ?? [];
  const [photoUri, setPhotoUri] = useState<string | null>(null);
  const more = (index: number) => (index === maxCards - 1 ? pins.length - maxCards : 0);
  return (
    <>
      <Animated.View
        aria-hidden={activeCluster === null}
        pointerEvents={activeCluster ? "box-none" : "none"}
        style={[style, fade]}
      >
        {pins.slice(from, to ?? maxCards).map((pin, index) => (
          <PinCard
            key={pin.pin.id}
            pin={pin}
            isFirst={from + index === 0}
            moreCount={more(from + index)}
            onPhotoPress={setPhotoUri}
          />
        ))}
      </Animated.View>
      <PhotoViewerModal uri={photoUri} onClose={() => setPhotoUri(null)} />
    </>
  );
}

const EDGE = 16;
const CONTROL_WIDTH = PILL_COLLAPSED_SIZE + 8;

const styles = StyleSheet.create({
  area: { pointerEvents: "box-none" },
  /** Beside the round controls in the corner. */
  first: {
    position: "absolute",
    top: HEADER_HEIGHT - CARD_HEIGHT,
    start: EDGE,
  },
  further: { position: "absolute", top: 0, start: 0, end: 0 },
});
