import type { ReactNode } from "react";
import Animated from "react-native-reanimated";
import { useFade } from "./useFade";

interface Props {
  /** A card takes this place now. */
  isCovered: boolean;
  children: ReactNode;
}

/** What stands where a card comes up: it fades, and can't be pressed or heard meanwhile. */
export function MakesWay({ isCovered, children }: Props) {
  const fade = useFade(!isCovered);
  return (
    <Animated.View
      aria-hidden={isCovered}
      // In an animated style a browser would keep "none" for good.
      pointerEvents={isCovered ? "none" : "box-none"}
      style={fade}
    >
      {children}
    </Animated.View>
  );
}
