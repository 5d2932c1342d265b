/*
 * Draws a line from the centre of the map, where the crosshair is, towards the user. A single bar
 * of fixed size is moved, turned and scaled by an animated style that reads the shared camera, so
 * panning needs neither a render nor a layout.
 */
import { StyleSheet } from "react-native";
import Animated, { type SharedValue, useAnimatedStyle } from "react-native-reanimated";
import type { LatLng } from "@/geo/types";
import { HEADING_PUCK_DOT_SIZE } from "@/map/markers/HeadingPuck";
import { TRAIL_LINE_WIDTH } from "@/map/markers/trailLook";
import { projectFromCenter } from "@/map/projectFromCenter";
import type { MapCamera } from "@/map/trailMapView/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { LeftToRight } from "@/ui/text/LeftToRight";

const TETHER_WIDTH = TRAIL_LINE_WIDTH / 2;
const TETHER_OPACITY = 0.6;
/** The line ends this far from the user, and is hidden when the crosshair is closer than that. */
const TETHER_USER_GAP = HEADING_PUCK_DOT_SIZE;

interface Props {
  camera: SharedValue<MapCamera | null>;
  user: LatLng | null;
  width: number;
  height: number;
}

/** Line from the crosshair towards the user; it follows the camera on the UI thread. */
export function CrosshairTether({ camera, user, width, height }: Props) {
  const { primary } = useM3Colors();
  // Full length of the bar. The shown length never exceeds it, so the bar is only ever scaled
  // down.
  const diagonal = Math.hypot(width, height);
  const line = useAnimatedStyle(() => {
    const view = camera.get();
    if (!view || !user) return { opacity: 0 };
    const { x, y } = projectFromCenter(view, user, height);
    const length = Math.hypot(x, y);
    // Also keeps a length of 0 from reaching the divisions below.
    if (length <= TETHER_USER_GAP) return { opacity: 0 };
    const shownLength = Math.min(length, diagonal) - TETHER_USER_GAP;
    // Scaling works from the middle of the bar, hence the shift by half the shown length. With x
    // 300, y 400, a gap of 20 and a diagonal of 1000, 480 are shown: shift 144 and 192, scale
    // 0.48. The shifts precede the rotation and so follow the screen's axes.
    return {
      opacity: TETHER_OPACITY,
      transform: [
        { translateX: ((x / length) * shownLength) / 2 },
        { translateY: ((y / length) * shownLength) / 2 },
        { rotate: `${Math.atan2(y, x)}rad` },
        { scaleX: shownLength / diagonal },
      ],
    };
  });
  return (
    <LeftToRight aria-hidden style={styles.overlay}>
      <Animated.View
        style={[{ width: diagonal, height: TETHER_WIDTH, backgroundColor: primary }, line]}
      />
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
