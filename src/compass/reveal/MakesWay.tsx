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
      style={[{ pointerEvents: isCovered ? "none" : "box-none" }, fade]}
    >
      {children}
    </Animated.View>
  );
}
