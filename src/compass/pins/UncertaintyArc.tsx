import { StyleSheet } from "react-native";
import Animated from "react-native-reanimated";
import Svg, { Path } from "react-native-svg";
import { CANVAS_SIZE } from "@/compass/dial/geometry";
import { useM3Colors } from "@/theme/ThemeContext";
import { uncertaintyArcPath } from "./arcPath";
import type { CompassPin } from "./compassPins";
import { UNCERTAINTY_ARC_MIN_SIGMA_DEG, uncertaintyArcOpacity } from "./markerLook";
import { useDialBearing } from "./useActivePin";
import { useFade } from "@/compass/reveal/useFade";
import { useLatest } from "@/compass/reveal/useLatest";

const STROKE = 6;

/** How uncertain the way to the pin is that the phone points at. */
export function UncertaintyArc({ pin }: { pin: CompassPin | null }) {
  const { primary } = useM3Colors();
  const toDialBearing = useDialBearing();
  const isVague = pin !== null && pin.sigmaDeg >= UNCERTAINTY_ARC_MIN_SIGMA_DEG;
  const fade = useFade(isVague);
  const shown = useLatest(isVague ? pin : null);
  if (!shown) return null;
  return (
    <Animated.View aria-hidden style={[StyleSheet.absoluteFill, fade]}>
      <Svg width={CANVAS_SIZE} height={CANVAS_SIZE}>
        <Path
          d={uncertaintyArcPath(toDialBearing(shown.bearing), shown.sigmaDeg)}
          fill="none"
          stroke={primary}
          strokeWidth={STROKE}
          strokeLinecap="round"
          opacity={uncertaintyArcOpacity(shown.sigmaDeg)}
        />
      </Svg>
    </Animated.View>
  );
}
