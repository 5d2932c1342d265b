import type { ReactNode } from "react";
import { Platform, Pressable, type StyleProp, type ViewStyle } from "react-native";
import { isSecondTap } from "@/platform/doubleTap";

/**
 * Browsers give the focus to the first element of a modal window that takes it, also to one with
 * the tab index -1. Pressables have no tab index at all only if it is null.
 */
const UNFOCUSABLE = Platform.OS === "web" ? ({ tabIndex: null } as object) : { focusable: false };

interface Props {
  onPress: () => void;
  style: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The area around an open layer, which closes it. The keyboard has Escape for that. */
export function Scrim({ onPress, style, children }: Props) {
  return (
    <Pressable
      {...UNFOCUSABLE}
      accessible={false}
      onPress={(event) => isSecondTap(event) || onPress()}
      style={style}
    >
      {children}
    </Pressable>
  );
}
