import { memo } from "react";
import { StyleSheet } from "react-native";
import Animated, { type SharedValue, useDerivedValue } from "react-native-reanimated";
import { useDial } from "@/compass/dial/DialContext";
import type { GlyphName } from "@/ui/icons/FaIcon";
import { OWN_LAYER } from "@/ui/surface/ownLayer";
import { PinChip } from "./PinChip";
import { useActiveProgress } from "./useActiveProgress";

export const PIN_CHIP_SIZE = 26;
/** The chip with its halo. */
export const PIN_CHIP_BOX_SIZE = PIN_CHIP_SIZE + 8;
/** The active chip doesn't grow. */
const PIN_ACTIVE_SCALE = 1;
const PIN_MARKER_ENTER_DURATION_MS = 160;
const PIN_MARKER_EXIT_DURATION_MS = 140;
const PIN_MARKER_HALO_OPACITY = 0.6;

interface Props {
  /** Point of the ring. */
  cx: number;
  cy: number;
  memberIndices: readonly number[];
  activePinIndex: SharedValue<number>;
  haloColor: string;
  chipBg: string;
  chipFg: string;
  iconName: GlyphName;
  /** Photo that covers the glyph once it has loaded. */
  avatarUri?: string | undefined;
  chipSize: number;
  iconSize: number;
  /** Opacity while no pin of the cluster is active. */
  proximityOpacity: number;
  /** Opacity of a second halo, for an uncertain bearing. */
  staticHaloOpacity: number;
}

/** The chip of a cluster on the dial's ring; it lights up while the phone points at one of its pins. */
export const PinMarker = memo(function PinMarker({
  cx,
  cy,
  memberIndices,
  activePinIndex,
  haloColor,
  chipBg,
  chipFg,
  iconName,
  avatarUri,
  chipSize,
  iconSize,
  proximityOpacity,
  staticHaloOpacity,
}: Props) {
  const { upright } = useDial();
  const activeProgress = useActiveProgress(
    memberIndices,
    activePinIndex,
    PIN_MARKER_ENTER_DURATION_MS,
    PIN_MARKER_EXIT_DURATION_MS,
  );
  // Two halos of one size and color look like a single one of this opacity.
  const fullHalo = 1 - (1 - PIN_MARKER_HALO_OPACITY) * (1 - staticHaloOpacity);
  const haloOpacity = useDerivedValue(() => fullHalo * activeProgress.get());
  return (
    <Animated.View aria-hidden style={[styles.box, OWN_LAYER, boxAt(cx, cy), upright]}>
      <PinChip
        activeProgress={activeProgress}
        haloOpacity={haloOpacity}
        containerSize={PIN_CHIP_BOX_SIZE}
        chipSize={chipSize}
        iconSize={iconSize}
        iconName={iconName}
        avatarUri={avatarUri}
        chipBg={chipBg}
        iconFg={chipFg}
        haloColor={haloColor}
        activeScale={PIN_ACTIVE_SCALE}
        chipOpacity={proximityOpacity}
      />
    </Animated.View>
  );
});

/** Position of a chip's box around a point of the ring. */
export function boxAt(cx: number, cy: number) {
  return { left: cx - PIN_CHIP_BOX_SIZE / 2, top: cy - PIN_CHIP_BOX_SIZE / 2 };
}

const styles = StyleSheet.create({
  box: { position: "absolute", width: PIN_CHIP_BOX_SIZE, height: PIN_CHIP_BOX_SIZE },
});
