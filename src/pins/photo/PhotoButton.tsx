/*
 * Wraps a pin's photo in a pressable with a spoken label and haptic feedback; what a press does is
 * up to the caller.
 */
import type { ComponentProps } from "react";
import type { StyleProp, ViewStyle } from "react-native";
import { useT } from "@/i18n";
import { PinPhoto } from "@/marks/PinPhoto";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";

/**
 * Takes the props of PinPhoto except the two that PhotoButton sets itself, after the spread. The
 * style goes to the pressable, not to the photo.
 */
interface PhotoButtonProps extends Omit<ComponentProps<typeof PinPhoto>, "colors" | "showBadge"> {
  style: StyleProp<ViewStyle>;
  onPress: () => void;
}

/** Photo thumbnail that opens the viewer. */
export function PhotoButton({ style, onPress, ...photo }: PhotoButtonProps) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <PlatformPressable
      accessibilityLabel={t("a11y.photoViewer.view")}
      haptic={hapticTabSwitch}
      onPress={onPress}
      style={style}
    >
      <PinPhoto {...photo} colors={colors} showBadge={false} />
    </PlatformPressable>
  );
}
