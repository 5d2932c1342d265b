/*
 * Shows the sun and the moon as two chips on the dial's ring, and nothing while `useSky` has no
 * sky. Both go through the same wrapper, which places a body by its azimuth. An altitude below 0
 * dims the whole chip and also switches the glyph to its below-horizon form.
 */
import type { ReactNode } from "react";
import Animated from "react-native-reanimated";
import { useDial } from "@/compass/dial/DialContext";
import { CHIP_SIZE } from "@/compass/dial/geometry";
import type { SunPosition } from "@/geo/sky";
import { OWN_LAYER } from "@/ui/surface/ownLayer";
import { MoonGlyph } from "./MoonGlyph";
import { RingChip } from "./RingChip";
import { useSky } from "./SkyContext";
import { SunGlyph } from "./SunGlyph";

const BELOW_HORIZON_OPACITY = 0.4;

/** The sun and the moon on the dial. */
export function SunMoonOverlay() {
  const { sky } = useSky();
  if (!sky) return null;
  const { sun, moon } = sky;
  return (
    <>
      <CelestialChip body={sun}>
        <SunGlyph size={CHIP_SIZE} belowHorizon={sun.altitudeDeg < 0} />
      </CelestialChip>
      <CelestialChip body={moon}>
        <MoonGlyph size={CHIP_SIZE} moon={moon} belowHorizon={moon.altitudeDeg < 0} />
      </CelestialChip>
    </>
  );
}

/**
 * An altitude of exactly 0 counts as up and keeps the full opacity, while -0.1 gives 0.4.
 */
function CelestialChip({ body, children }: { body: SunPosition; children: ReactNode }) {
  const { upright } = useDial();
  return (
    <RingChip
      bearingDeg={body.azimuthDeg}
      opacity={body.altitudeDeg < 0 ? BELOW_HORIZON_OPACITY : 1}
    >
      {/* Upside down, a waxing moon would look like a waning one. */}
      <Animated.View style={[OWN_LAYER, upright]}>{children}</Animated.View>
    </RingChip>
  );
}
