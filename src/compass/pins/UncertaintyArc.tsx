import { StyleSheet } from "react-native";
import Animated from "react-native-reanimated";
import Svg, { Path } from "react-native-svg";
import { CANVAS_SIZE, PIN_RING_RADIUS, polar } from "@/compass/dial/geometry";
import { useM3Colors } from "@/theme/ThemeContext";
import type { CompassPin } from "./compassPins";
import { UNCERTAINTY_ARC_MIN_SIGMA_DEG, uncertaintyArcOpacity } from "./markerLook";
import { useDialBearing } from "./useActivePin";
import { useFade, useLatest } from "@/compass/reveal/useFade";

const STROKE = 6;
const MAX_HALF_DEG = 45;

/** How uncertain the direction is to the pin that the phone points at. */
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

/** Along the ring, as far to both sides of the bearing as the pin may be off it. */
function uncertaintyArcPath(bearingDeg: number, sigmaDeg: number): string {
  const half = Math.min(sigmaDeg, MAX_HALF_DEG);
  const from = polar(bearingDeg - half, PIN_RING_RADIUS);
  const to = polar(bearingDeg + half, PIN_RING_RADIUS);
  const radius = PIN_RING_RADIUS;
  return `M ${from.x} ${from.y} A ${radius} ${radius} 0 0 1 ${to.x} ${to.y}`;
}
