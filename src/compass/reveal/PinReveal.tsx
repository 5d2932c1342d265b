import { type ReactNode, useState } from "react";
import {
  type LayoutRectangle,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from "react-native";
import Animated from "react-native-reanimated";
import { PIN_REVEAL_HEIGHT } from "@/compass/layout/dialFit";
import { useDialRoom } from "@/compass/layout/useDialRoom";
import { useActivePins } from "@/compass/pins/ActivePinsContext";
import type { CompassPin } from "@/compass/pins/compassPins";
import { CelestialReveal } from "@/compass/sky/CelestialReveal";
import { useSky } from "@/compass/sky/SkyContext";
import { useT } from "@/i18n";
import { IS_BETA } from "@/platform/buildFlags";
import { useM3Colors } from "@/theme/ThemeContext";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { PellmoraLogo } from "@/ui/icons/PellmoraLogo";
import { STATUS_PILL_HEIGHT } from "@/ui/status/StatusPill";
import { useLastShown } from "@/ui/useLastShown";
import { MakesWay } from "./MakesWay";
import { CARD_HEIGHT, PinCard } from "./PinCard";
import { useFade } from "./useFade";
import { usePhotosReady } from "./usePhotosReady";

/** More cards reach into the dial and need a background. */
const MAX_PLAIN_CARDS = 2;
const MAX_PLAIN_CARDS_TIGHT = 1;

interface TitleLayout {
  /** Width of the title row. */
  width: number;
  /** Frame of the wordmark within the title row. */
  logo: Pick<LayoutRectangle, "x" | "width" | "height">;
}

interface Props {
  compassPins: readonly CompassPin[];
  onPhotoPress: (uri: string) => void;
  /** Width of the controls over the end of the title row. */
  controlsWidth: number;
  /** Drawn over the title row. */
  renderTitleAccessory: (layout: TitleLayout) => ReactNode;
}

/** The title, replaced by the card of the nearest pin that the phone points at. */
export function PinReveal({ compassPins, onPhotoPress, ...title }: Props) {
  const { activeCluster } = useActivePins();
  const hideTitle = useSky().shownBody !== null;
  usePhotosReady(compassPins);
  // Two controls stand side by side on a small screen, else one below the other.
  const besideCard = (useDialRoom().isTight ? 2 : 1) * CONTROL_WIDTH;
  const { pins, fade, isShown } = useShownCluster();
  return (
    <View style={styles.area}>
      <MakesWay isCovered={activeCluster !== null || hideTitle}>
        <Title {...title} />
      </MakesWay>
      <Animated.View
        aria-hidden={!isShown}
        pointerEvents={isShown ? "box-none" : "none"}
        style={[styles.first, { end: EDGE + besideCard }, fade]}
      >
        {pins[0] && (
          <PinCard key={pins[0].pin.id} pin={pins[0]} isFirst onPhotoPress={onPhotoPress} />
        )}
      </Animated.View>
      <CelestialReveal />
    </View>
  );
}

function Title({
  controlsWidth,
  renderTitleAccessory,
}: Pick<Props, "controlsWidth" | "renderTitleAccessory">) {
  const t = useT();
  const [width, setWidth] = useState(0);
  const [logo, setLogo] = useState({ x: 0, width: 0, height: STATUS_PILL_HEIGHT });
  const isCovered = logo.width > width - controlsWidth;
  return (
    <View style={styles.title}>
      <View
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        style={styles.titleRow}
      >
        <View
          onLayout={({ nativeEvent }) => setLogo(nativeEvent.layout)}
          style={[styles.logo, isCovered && styles.covered]}
        >
          <PellmoraLogo accessibilityLabel={t("a11y.compass.pageTitle")} showBeta={IS_BETA} />
        </View>
        {renderTitleAccessory({ width, logo })}
      </View>
    </View>
  );
}

/** The cards of the other pins in the same direction, over what stands below the title. */
export function FurtherPinCards({ onPhotoPress }: Pick<Props, "onPhotoPress">) {
  const colors = useM3Colors();
  const { height } = useWindowDimensions();
  const { isTight, tabBarClearance } = useDialRoom();
  const { pins, fade, isShown } = useShownCluster();
  const further = pins.slice(1);
  const isLong = further.length > (isTight ? MAX_PLAIN_CARDS_TIGHT : MAX_PLAIN_CARDS);
  return (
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
          <PinCard key={pin.pin.id} pin={pin} onPhotoPress={onPhotoPress} />
        ))}
      </ScrollView>
    </Animated.View>
  );
}

/** The pins in the direction of the phone; the last ones while their cards fade out. */
function useShownCluster() {
  const { activeCluster } = useActivePins();
  const isShown = activeCluster !== null;
  const fade = useFade(isShown);
  return { pins: useLastShown(activeCluster) ?? [], fade, isShown };
}

const EDGE = 16;
const CONTROL_WIDTH = PILL_COLLAPSED_SIZE + 8;
/** Height kept free for the first card, the status bar and a margin. */
const FURTHER_TOP = PIN_REVEAL_HEIGHT + 60;

const styles = StyleSheet.create({
  area: { pointerEvents: "box-none" },
  title: { height: PIN_REVEAL_HEIGHT, paddingHorizontal: EDGE, paddingTop: 12 },
  titleRow: { pointerEvents: "box-none" },
  logo: { alignSelf: "flex-start" },
  // Still the heading for screen readers.
  covered: { opacity: 0 },
  /** Beside the round controls in the corner. */
  first: {
    position: "absolute",
    top: PIN_REVEAL_HEIGHT - CARD_HEIGHT,
    start: EDGE,
  },
  further: { position: "absolute", top: 0, start: 0, end: 0 },
  long: { marginStart: -8, paddingStart: 8, borderRadius: 16 },
});
