/*
 * Draws a halo, a round chip over it and, in the chip, a glyph that a photo may cover. The caller
 * owns the two shared values and animates them; the styles here only read them in worklets, so a
 * chip lights up without a React render.
 */
import { Image, StyleSheet, View } from "react-native";
import Animated, { type SharedValue, useAnimatedStyle } from "react-native-reanimated";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";

interface Props {
  /** 0 to 1: how active the chip is. */
  activeProgress: SharedValue<number>;
  /**
   * Separate from the progress because the caller sets the peak: `PinMarker` reaches 0.6 for a
   * precise bearing and 1 - 0.4 * 0.72 = 0.712 for a very uncertain one.
   */
  haloOpacity: SharedValue<number>;
  containerSize: number;
  chipSize: number;
  /** `containerSize` by default. */
  haloSize?: number;
  iconSize: number;
  iconName: GlyphName;
  /** Photo that covers the glyph once it has loaded. */
  avatarUri?: string | undefined;
  chipBg: string;
  iconFg: string;
  haloColor: string;
  activeScale?: number;
  /** Opacity while the chip isn't active. */
  chipOpacity?: number;
}

/** The round chip of a pin or rally member on the dial and on the heading strip. */
export function PinChip({
  activeProgress,
  haloOpacity,
  containerSize,
  chipSize,
  haloSize = containerSize,
  iconSize,
  iconName,
  avatarUri,
  chipBg,
  iconFg,
  haloColor,
  activeScale = 1.15,
  chipOpacity = 1,
}: Props) {
  const halo = useAnimatedStyle(() => ({ opacity: haloOpacity.get() }));
  const chip = useAnimatedStyle(() => {
    const active = activeProgress.get();
    // Both values run from rest to active: with a `chipOpacity` of 0.2 and the default scale, a
    // progress of 0.5 gives an opacity of 0.6 and a scale of 1.075.
    return {
      opacity: chipOpacity + (1 - chipOpacity) * active,
      transform: [{ scale: 1 + active * (activeScale - 1) }],
    };
  });
  return (
    <View style={[styles.container, { width: containerSize, height: containerSize }]}>
      <Animated.View
        style={[styles.halo, circle(haloSize), { backgroundColor: haloColor }, halo]}
      />
      <Animated.View style={[styles.chip, circle(chipSize), { backgroundColor: chipBg }, chip]}>
        <FaIcon name={iconName} size={iconSize} color={iconFg} solid />
        {avatarUri && (
          <Image source={{ uri: avatarUri }} style={[styles.photo, circle(chipSize)]} />
        )}
      </Animated.View>
    </View>
  );
}

function circle(size: number) {
  return { width: size, height: size, borderRadius: size / 2 };
}

const centered = { alignItems: "center", justifyContent: "center" } as const;

/**
 * The halo and the photo are absolute, so they take no room and the glyph stays in the middle.
 */
const styles = StyleSheet.create({
  container: { ...centered, pointerEvents: "none" },
  halo: { position: "absolute" },
  chip: { ...centered, overflow: "hidden" },
  photo: { position: "absolute" },
});
