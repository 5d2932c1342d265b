/*
 * Puts the sun, the moon and the wind on the dial as separate chips, from what `useSky` returns.
 * Sun and moon appear together or not at all, while the wind depends only on its own value.
 * Azimuth places a body on the ring, and altitude sets its look: below 0 the glyph takes its
 * below-horizon form and the chip fades.
 */
import type { ReactNode } from "react";
import Animated from "react-native-reanimated";
import { useDial } from "@/compass/dial/DialContext";
import { OWN_LAYER } from "@/ui/surface/ownLayer";
import type { SunPosition } from "@/geo/sky";
import { MoonGlyph } from "./MoonGlyph";
import { CHIP_SIZE, RingChip } from "./RingChip";
import { useSky } from "./SkyContext";
import { SunGlyph } from "./SunGlyph";
import { WindChip } from "./WindChip";

const BELOW_HORIZON_OPACITY = 0.4;

/** The sun, the moon and the wind on the ring of the pins. */
export function SkyOnDial() {
  const { sky, wind } = useSky();
  return (
    <>
      {sky && (
        <BodyChip body={sky.sun}>
          <SunGlyph size={CHIP_SIZE} belowHorizon={sky.sun.altitudeDeg < 0} />
        </BodyChip>
      )}
      {sky && (
        <BodyChip body={sky.moon}>
          <MoonGlyph size={CHIP_SIZE} moon={sky.moon} belowHorizon={sky.moon.altitudeDeg < 0} />
        </BodyChip>
      )}
      {wind && <WindChip wind={wind} />}
    </>
  );
}

function BodyChip({ body, children }: { body: SunPosition; children: ReactNode }) {
  // `upright` goes on a view inside the chip, so it acts on the glyph and not on the chip's place.
  const { upright } = useDial();
  return (
    <RingChip
      bearingDeg={body.azimuthDeg}
      opacity={body.altitudeDeg < 0 ? BELOW_HORIZON_OPACITY : 1}
    >
      {/* A moon on its head would wax where it wanes. */}
      <Animated.View style={[OWN_LAYER, upright]}>{children}</Animated.View>
    </RingChip>
  );
}
