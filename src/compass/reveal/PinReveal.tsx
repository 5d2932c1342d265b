import { type ReactNode, useState } from "react";
import { ScrollView, StyleSheet, useWindowDimensions, View } from "react-native";
import Animated from "react-native-reanimated";
import { PIN_REVEAL_HEIGHT } from "@/compass/layout/dialFit";
import { useDialRoom } from "@/compass/layout/useDialRoom";
import { useActivePins, useCompassPins } from "@/compass/pins/CompassPinsContext";
import { CelestialCard } from "@/compass/sky/CelestialReveal";
import { useSky } from "@/compass/sky/SkyContext";
import { PhotoViewerModal } from "@/pins/photo/PhotoViewerModal";
import { useM3Colors } from "@/theme/ThemeContext";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { MakesWay } from "./MakesWay";
import { CARD_HEIGHT, PinCard } from "./PinCard";
import { useFade, useLatest } from "./useFade";
import { usePhotosReady } from "./usePhotosReady";

/** More cards reach into the dial and need a background. */
const MAX_PLAIN_CARDS = 2;
const MAX_PLAIN_CARDS_TIGHT = 1;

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
  const { pins, fade, isShown } = useShownCluster();
  const [photoUri, setPhotoUri] = useState<string | null>(null);
  return (
    <View style={styles.area}>
      <MakesWay isCovered={activeCluster !== null || shownBody !== null}>{children}</MakesWay>
      <Animated.View
        aria-hidden={!isShown}
        pointerEvents={isShown ? "box-none" : "none"}
        style={[styles.first, { end: EDGE + controlsWidth }, fade]}
      >
        {pins[0] && (
          <PinCard key={pins[0].pin.id} pin={pins[0]} isFirst onPhotoPress={setPhotoUri} />
        )}
      </Animated.View>
      <PhotoViewerModal uri={photoUri} onClose={() => setPhotoUri(null)} />
      <CelestialCard />
    </View>
  );
}

/** In place of what stands below the title: the other pins in the same direction. */
export function FurtherPinCards() {
  const colors = useM3Colors();
  const { height } = useWindowDimensions();
  const { isTight, tabBarClearance } = useDialRoom();
  const { pins, fade, isShown } = useShownCluster();
  const [photoUri, setPhotoUri] = useState<string | null>(null);
  const further = pins.slice(1);
  const isLong = further.length > (isTight ? MAX_PLAIN_CARDS_TIGHT : MAX_PLAIN_CARDS);
  return (
    <>
      <Animated.View
        aria-hidden={!isShown}
        pointerEvents={isShown ? "box-none" : "none"}
        style={[
          styles.further,
          { maxHeight: height - tabBarClearance - FURTHER_TOP },
          !isTight && { end: CONTROL_WIDTH },
          isLong && [styles.long, { backgroundColor: `${colors.surface.slice(0, 7)}e6` }],
          fade,
        ]}
      >
        <ScrollView scrollEnabled={isLong} showsVerticalScrollIndicator={false}>
          {further.map((pin) => (
            <PinCard key={pin.pin.id} pin={pin} onPhotoPress={setPhotoUri} />
          ))}
        </ScrollView>
      </Animated.View>
      <PhotoViewerModal uri={photoUri} onClose={() => setPhotoUri(null)} />
    </>
  );
}

/** The pins in the direction of the phone; the last ones while their cards fade out. */
function useShownCluster() {
  const { activeCluster } = useActivePins();
  const isShown = activeCluster !== null;
  const fade = useFade(isShown);
  return { pins: useLatest(activeCluster)?.pins ?? [], fade, isShown };
}

const EDGE = 16;
const CONTROL_WIDTH = PILL_COLLAPSED_SIZE + 8;
/** Above the further cards: the first one, the status bar, and some room to the tab bar. */
const FURTHER_TOP = PIN_REVEAL_HEIGHT + 60;

const styles = StyleSheet.create({
  area: { pointerEvents: "box-none" },
  /** Beside the round controls in the corner. */
  first: {
    position: "absolute",
    top: PIN_REVEAL_HEIGHT - CARD_HEIGHT,
    start: EDGE,
  },
  further: { position: "absolute", top: 0, start: 0, end: 0 },
  long: { marginStart: -8, paddingStart: 8, borderRadius: 16 },
});
