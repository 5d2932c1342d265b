import type { ReactNode } from "react";
import Animated from "react-native-reanimated";
import { hiddenContent } from "@/ui/hiddenContent";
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
      {...hiddenContent(isCovered)}
      // A prop, since browsers keep `pointerEvents` from an animated style.
      pointerEvents={isCovered ? "none" : "box-none"}
      style={fade}
    >
      {children}
    </Animated.View>
  );
}
