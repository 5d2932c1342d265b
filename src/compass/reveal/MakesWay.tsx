import type { ReactNode } from "react";
import Animated from "react-native-reanimated";
import { useFade } from "./useFade";

interface Props {
  /** A card covers the children. */
  isCovered: boolean;
  children: ReactNode;
}

/** Fades out while a card covers it; it can't be pressed then. */
export function MakesWay({ isCovered, children }: Props) {
  const fade = useFade(!isCovered);
  return (
    <Animated.View
      aria-hidden={isCovered}
      // For browsers, where hidden controls would still take the focus.
      {...({ inert: isCovered } as object)}
      // A prop, since browsers keep `pointerEvents` from an animated style.
      pointerEvents={isCovered ? "none" : "box-none"}
      style={fade}
    >
      {children}
    </Animated.View>
  );
}
