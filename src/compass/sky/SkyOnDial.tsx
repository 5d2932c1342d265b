import type { ReactNode } from "react";
import { StyleSheet } from "react-native";
import Animated, {
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { useDial } from "@/compass/dial/DialContext";
import { PIN_RING_RADIUS, polar } from "@/compass/dial/geometry";
import { OWN_LAYER } from "@/compass/dial/ownLayer";
import { useDialBearing } from "@/compass/pins/useActivePin";
import type { SunPosition } from "@/geo/sky";
import { MoonGlyph } from "./MoonGlyph";
import { isPushedOut } from "./pushOut";
import { useSky } from "./SkyContext";
import { SunGlyph } from "./SunGlyph";

const CHIP_SIZE = 30;
const PUSH_PX = 13;
const PUSH = { duration: 150 };
const BELOW_HORIZON_OPACITY = 0.4;

/** The sun and the moon on the ring of the pins. */
export function SkyOnDial() {
  const { sky } = useSky();
  if (!sky) return null;
  const { sun, moon } = sky;
  return (
    <>
      <Chip body={sun}>
        <SunGlyph size={CHIP_SIZE} belowHorizon={sun.altitudeDeg < 0} />
      </Chip>
      <Chip body={moon}>
        <MoonGlyph size={CHIP_SIZE} moon={moon} belowHorizon={moon.altitudeDeg < 0} />
      </Chip>
    </>
  );
}

function Chip({ body, children }: { body: SunPosition; children: ReactNode }) {
  const { pinBearings, upright } = useDial();
  const bearingDeg = useDialBearing()(body.azimuthDeg);
  const isOut = useSharedValue(false);
  const push = useSharedValue(0);
  useAnimatedReaction(
    () => isPushedOut(isOut.get(), bearingDeg, pinBearings.get()),
    (now, before) => {
      if (now === before) return;
      isOut.set(now);
      push.set(withTiming(now ? 1 : 0, PUSH));
    },
    [bearingDeg],
  );
  const place = useAnimatedStyle(() => {
    const { x, y } = polar(bearingDeg, PIN_RING_RADIUS + PUSH_PX * push.get());
    return { transform: [{ translateX: x - CHIP_SIZE / 2 }, { translateY: y - CHIP_SIZE / 2 }] };
  }, [bearingDeg]);
  const opacity = body.altitudeDeg < 0 ? BELOW_HORIZON_OPACITY : 1;
  return (
    <Animated.View aria-hidden style={[styles.chip, { opacity }, place]}>
      {/* A moon on its head would wax where it wanes. */}
      <Animated.View style={[OWN_LAYER, upright]}>{children}</Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  chip: { position: "absolute", left: 0, top: 0, width: CHIP_SIZE, height: CHIP_SIZE },
});
