/*
 * Stacks up to three layers in a square: the photo, a tint in night mode and the category badge.
 * Their order matters: the tint has to follow the photo to cover it, and the badge comes last so
 * that it stays untinted.
 */
import { type ImageStyle, type StyleProp, StyleSheet, View } from "react-native";
import Animated, { type AnimatedStyle } from "react-native-reanimated";
import type { M3Colors } from "@/theme/types";
import { FaIcon } from "@/ui/icons/FaIcon";
import { getIconDef } from "./icons";
import { useDisplayUri } from "./useDisplayUri";

/** The category badge of a photo: about a third of it, but always readable and never large. */
function badgeSize(photoSize: number): number {
  // A photo of 100 gets a badge of 35; one of 40 would get 14 and is raised to 20, one of 200
  // would get 70 and is held at 56.
  return Math.min(56, Math.max(20, Math.round(photoSize * 0.35)));
}

interface Props {
  photoUri: string;
  category: string;
  colors: M3Colors;
  size: number;
  borderRadius: number;
  badgeRingColor?: string;
  showBadge?: boolean;
  imageStyle?: StyleProp<AnimatedStyle<ImageStyle>>;
}

/** A pin's photo as a square, with its category on a badge; dimmed and tinted at night. */
export function PinPhoto({
  photoUri,
  category,
  colors,
  size,
  borderRadius,
  badgeRingColor,
  showBadge = true,
  imageStyle,
}: Props) {
  // While this is null there is no image, but the square keeps its size and the badge still shows.
  const uri = useDisplayUri(photoUri);
  const badge = badgeSize(size);
  // Shared by photo and tint, so that their rounded corners coincide.
  const frame = { width: size, height: size, borderRadius };
  return (
    <View aria-hidden style={{ width: size, height: size }}>
      {uri !== null && (
        <Animated.Image
          source={{ uri }}
          resizeMode="cover"
          style={[frame, colors.nightMode && styles.dimmed, imageStyle]}
        />
      )}
      {colors.nightMode && (
        <View
          style={[StyleSheet.absoluteFill, styles.veil, frame, { backgroundColor: colors.primary }]}
        />
      )}
      {showBadge && (
        <View
          style={[
            styles.badge,
            {
              width: badge,
              height: badge,
              borderRadius: badge / 2,
              backgroundColor: colors.inverseSurface,
              borderColor: badgeRingColor ?? colors.surface,
            },
          ]}
        >
          <FaIcon
            name={getIconDef(category).faName}
            size={Math.round(badge * 0.5)}
            color={colors.inverseOnSurface}
            solid
          />
        </View>
      )}
    </View>
  );
}

/**
 * The badge sticks out 2 pixels beyond the corner, so a parent that clips its content would cut
 * it.
 */
const styles = StyleSheet.create({
  dimmed: { opacity: 0.4 },
  veil: { opacity: 0.25, pointerEvents: "none" },
  badge: {
    position: "absolute",
    end: -2,
    bottom: -2,
    borderWidth: 2,
    alignItems: "center",
    justifyContent: "center",
    pointerEvents: "none",
  },
});
