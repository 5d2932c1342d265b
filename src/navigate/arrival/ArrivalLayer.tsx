/*
 * Connects the arrival state to the arrival content, in a layer positioned over its surroundings.
 * The shared progress drives the layer's opacity and scale, the flags decide whether it is mounted
 * and which stage it shows, and the photo actions go to the buttons.
 */
import { StyleSheet, useWindowDimensions } from "react-native";
import Animated, { useAnimatedStyle } from "react-native-reanimated";
import { getIconColors } from "@/marks/icons";
import type { NavigationTarget } from "@/navigate/target/navigationTarget";
import { useM3Colors } from "@/theme/ThemeContext";
import { ArrivalContent } from "./ArrivalContent";
import { arrivalContentLook, arrivalScale } from "./arrivalFade";
import { useArrival } from "./ArrivalProvider";

interface Props {
  target: NavigationTarget;
  onViewPhoto: (uri: string) => void;
}

/** Fades the arrival content in and out with the arrival sequence. */
export function ArrivalLayer({ target, onViewPhoto }: Props) {
  const { isActive, isConfident, isShown, arrivalProgress, photo } = useArrival();
  const colors = useM3Colors();
  const { height } = useWindowDimensions();
  // Reads the progress inside the animated style, so the fade runs frame by frame without
  // rendering React again.
  const fade = useAnimatedStyle(() => {
    const { opacity, scale } = arrivalContentLook(arrivalProgress.get());
    return { opacity, transform: [{ scale }] };
  });
  const { category, photoUri, avatarUri = null, avatarIcon } = target;
  // Tests isShown and not isActive, since the content must stay mounted while it fades out. It
  // comes after the hooks, which have to run on each render.
  if (!isShown) return null;
  // Two scales multiply here: the animated one of this layer, and inside it a fixed one derived
  // from the window's height.
  return (
    <Animated.View style={[styles.layer, fade]}>
      <ArrivalContent
        pinCategory={category}
        photoUri={photoUri}
        avatarUri={avatarUri}
        avatarIcon={avatarIcon}
        categoryColors={getIconColors(category, colors)}
        colors={colors}
        active={isActive}
        confident={isConfident}
        onTakePhoto={photo.take}
        onDiscardPhoto={photo.discard}
        onViewPhoto={() => photoUri && onViewPhoto(photoUri)}
        canDiscard={photo.canDiscard}
        scale={arrivalScale(height)}
      />
    </Animated.View>
  );
}

/**
 * Covers its content's area without blocking touches beside the buttons.
 */
const styles = StyleSheet.create({ layer: { position: "absolute", pointerEvents: "box-none" } });
