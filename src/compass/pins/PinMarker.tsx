import { memo, useEffect } from "react";
import { StyleSheet } from "react-native";
import Animated, { useSharedValue, withTiming } from "react-native-reanimated";
import { useDial } from "@/compass/dial/DialContext";
import { OWN_LAYER } from "@/ui/surface/ownLayer";
import { getIconColors, getIconDef } from "@/marks/icons";
import { useM3Colors } from "@/theme/ThemeContext";
import { memberGlyph } from "@/marks/MemberAvatar";
import type { CompassMember } from "./compassPins";
import { PinChip } from "./PinChip";

const PIN_CHIP_SIZE = 26;
const ICON_SIZE = 13;
/** The chip with its halo. */
export const PIN_CHIP_BOX_SIZE = PIN_CHIP_SIZE + 8;

const ENTER = { duration: 160 };
const EXIT = { duration: 140 };
const HALO_OPACITY = 0.6;

interface Props {
  x: number;
  y: number;
  category: string;
  /** In place of the category: somebody in the rally. */
  member: CompassMember | undefined;
  isActive: boolean;
  /** While it is not active. */
  opacity: number;
  /** Of a further halo over the usual one, for a bearing that is little more than a guess. */
  softHaloOpacity: number;
}

/** The pins of one direction, as a chip on the ring that lights up when the phone points at them. */
export const PinMarker = memo(function PinMarker({
  x,
  y,
  category,
  member,
  isActive,
  opacity,
  softHaloOpacity,
}: Props) {
  const colors = useM3Colors();
  const { upright } = useDial();
  const activeProgress = useSharedValue(0);
  const haloOpacity = useSharedValue(0);
  useEffect(() => {
    const timing = isActive ? ENTER : EXIT;
    activeProgress.set(withTiming(isActive ? 1 : 0, timing));
    const halo = 1 - (1 - HALO_OPACITY) * (1 - softHaloOpacity);
    haloOpacity.set(withTiming(isActive ? halo : 0, timing));
  }, [isActive, softHaloOpacity, activeProgress, haloOpacity]);
  const { bg, fg } = member
    ? { bg: colors.primaryContainer, fg: colors.onPrimaryContainer }
    : getIconColors(category, colors);
  return (
    <Animated.View aria-hidden style={[styles.box, OWN_LAYER, boxAt(x, y), upright]}>
      <PinChip
        activeProgress={activeProgress}
        haloOpacity={haloOpacity}
        containerSize={PIN_CHIP_BOX_SIZE}
        chipSize={PIN_CHIP_SIZE}
        iconSize={ICON_SIZE}
        iconName={member ? memberGlyph(member.icon) : getIconDef(category).faName}
        avatarUri={member?.photo ?? undefined}
        chipBg={bg}
        iconFg={fg}
        haloColor={colors.primary}
        activeScale={1}
        chipOpacity={opacity}
      />
    </Animated.View>
  );
});

/** Around a point of the ring. */
export function boxAt(x: number, y: number) {
  return { left: x - PIN_CHIP_BOX_SIZE / 2, top: y - PIN_CHIP_BOX_SIZE / 2 };
}

const styles = StyleSheet.create({
  box: { position: "absolute", width: PIN_CHIP_BOX_SIZE, height: PIN_CHIP_BOX_SIZE },
});
