import { StyleSheet } from "react-native";
import Animated, { type SharedValue, useAnimatedStyle } from "react-native-reanimated";
import { TRAIL_LINE_WIDTH } from "@/geo/trail/trailConstants";
import type { LatLng } from "@/geo/types";
import { HEADING_PUCK_DOT_SIZE } from "@/map/markers/HeadingPuck";
import type { MapCamera } from "@/map/trailMapView/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { projectFromCenter } from "@/map/projectFromCenter";

const WIDTH = TRAIL_LINE_WIDTH / 2;

interface Props {
  camera: SharedValue<MapCamera | null>;
  user: LatLng | null;
  width: number;
  height: number;
}

/** From the crosshair towards the user, also while the map moves. */
export function CrosshairTether({ camera, user, width, height }: Props) {
  const { primary } = useM3Colors();
  const diagonal = Math.hypot(width, height);
  const line = useAnimatedStyle(() => {
    const view = camera.get();
    if (!view || !user) return { opacity: 0 };
    const { x, y } = projectFromCenter(view, user, height);
    const length = Math.hypot(x, y);
    if (length <= HEADING_PUCK_DOT_SIZE) return { opacity: 0 };
    const shown = Math.min(length, diagonal) - HEADING_PUCK_DOT_SIZE;
    return {
      opacity: 0.6,
      transform: [
        { translateX: ((x / length) * shown) / 2 },
        { translateY: ((y / length) * shown) / 2 },
        { rotate: `${Math.atan2(y, x)}rad` },
        { scaleX: shown / diagonal },
      ],
    };
  });
  return (
    <LeftToRight aria-hidden style={styles.overlay}>
      <Animated.View style={[{ width: diagonal, height: WIDTH, backgroundColor: primary }, line]} />
    </LeftToRight>
  );
}

const styles = StyleSheet.create({
  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: "center",
    justifyContent: "center",
    overflow: "hidden",
    pointerEvents: "none",
  },
});
