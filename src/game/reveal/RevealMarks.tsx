/*
 * Draws the marks at the ends of the lines: the end of the guess, the target and the place where
 * the user stood. Each position comes from a path whose longitude may run past 180 degrees, so it
 * is converted for the marker first. The marks take no touches, which leaves panning to the map.
 */
import { StyleSheet, View } from "react-native";
import { HeadingPuck } from "@/map/markers/HeadingPuck";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { useMapPalette } from "@/map/style/useMapPalette";
import { PinTile } from "@/marks/PinTile";
import { Marker } from "@/platform/map";
import type { LngLat } from "@/platform/map/types";
import { useDeviceHeading } from "@/sensors/useDeviceHeading";
import type { Pin } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { markerLngLat } from "./paths";
import { useRevealColors } from "./useRevealColors";

/**
 * Shared by the three marks, so none is raised above another by its z-index.
 */
const THROUGH = { zIndex: 0, pointerEvents: "none" } as const;
const TILE_SIZE = 34;

/**
 * A miss is drawn in a neutral colour at 45% opacity, so the target stands out from it.
 */
export function GuessEnd({ at, isHit }: { at: LngLat; isHit: boolean }) {
  const { primary, onSurfaceVariant } = useMapPalette();
  return (
    <Marker id="pm-guess-end" lngLat={markerLngLat(at)} style={THROUGH}>
      <View aria-hidden style={!isHit && styles.faint}>
        <Bullseye color={isHit ? primary : onSurfaceVariant} />
      </View>
    </Marker>
  );
}

interface TargetMarkProps {
  at: LngLat;
  /** Null for a country. */
  look: Pick<Pin, "category" | "photoUri"> | null;
}

/**
 * A country has no tile of its own and gets a bullseye in the colour of its line.
 */
export function TargetMark({ at, look }: TargetMarkProps) {
  const backdrop = useBackdropColor();
  const { target } = useRevealColors();
  return (
    <Marker id="pm-guess-target" lngLat={markerLngLat(at)} style={THROUGH}>
      <View aria-hidden>
        {look ? (
          <View style={[styles.tile, { borderColor: target }]}>
            <PinTile pin={look} size={TILE_SIZE} ringColor={backdrop} />
          </View>
        ) : (
          <Bullseye color={target} />
        )}
      </View>
    </Marker>
  );
}

function Bullseye({ color }: { color: string }) {
  return <FaIcon name="bullseye" size={26} color={color} solid style={styles.shadow} />;
}

/** Where the user stood. `hasCone` adds a heading cone that follows the phone. */
export function OriginMark({ at, hasCone }: { at: LngLat; hasCone: boolean }) {
  // Hooks can't be called conditionally, so the flag is passed in instead.
  const heading = useDeviceHeading(hasCone);
  return (
    <Marker id="pm-guess-origin" lngLat={markerLngLat(at)} style={THROUGH}>
      {hasCone ? <HeadingPuck heading={heading} /> : <Dot />}
    </Marker>
  );
}

function Dot() {
  const { primary } = useM3Colors();
  return (
    <View
      aria-hidden
      style={[styles.dot, { backgroundColor: primary, borderColor: useBackdropColor() }]}
    />
  );
}

/**
 * The dot's radius is half of its 19 px, which makes a circle. The border counts towards the width
 * and leaves 14 px of fill.
 */
const styles = StyleSheet.create({
  faint: { opacity: 0.45 },
  shadow: {
    textShadowColor: "rgba(0,0,0,0.45)",
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 3,
  },
  tile: { borderWidth: 2, borderRadius: 14 },
  dot: { width: 19, height: 19, borderRadius: 9.5, borderWidth: 2.5 },
});
