import { type ComponentProps, useState } from "react";
import type { StyleProp, ViewStyle } from "react-native";
import { useT } from "@/i18n";
import { PinPhoto } from "@/marks/PinPhoto";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { PhotoViewerModal } from "./PhotoViewerModal";

interface Props extends Omit<ComponentProps<typeof PinPhoto>, "colors" | "showBadge"> {
  style: StyleProp<ViewStyle>;
}

/** A pin's photo that a press shows over the whole screen. */
export function ViewablePhoto({ style, ...photo }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <PlatformPressable
        accessibilityLabel={t("a11y.photoViewer.view")}
        haptic={hapticTabSwitch}
        onPress={() => setOpen(true)}
        style={style}
      >
        <PinPhoto {...photo} colors={colors} showBadge={false} />
      </PlatformPressable>
      <PhotoViewerModal uri={isOpen ? photo.photoUri : null} onClose={() => setOpen(false)} />
    </>
  );
}
