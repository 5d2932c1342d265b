import { useMemo, useState } from "react";
import { type LayoutChangeEvent, useWindowDimensions } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { IS_RTL } from "@/i18n/direction";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { aimPlace, type ArrowPlace, lowAimPlace, resultPlace } from "./arrowPlace";

type Measure = (event: LayoutChangeEvent) => void;

/** Layout of the screen and the place of the arrow. */
export function usePlayLayout(hasResult: boolean): {
  insets: Record<"paddingTop" | "paddingBottom" | "paddingLeft" | "paddingRight", number>;
  /** Two columns, in a low window. */
  isLow: boolean;
  /** Null until the layout is measured. */
  arrow: ArrowPlace | null;
  measureTop: Measure;
  measureTexts: Measure;
  measureHeader: Measure;
} {
  const { width, height } = useWindowDimensions();
  const { top, bottom, left, right } = useSafeAreaInsets();
  const [topEnd, setTopEnd] = useState<number | null>(null);
  const [textsStart, setTextsStart] = useState<number | null>(null);
  const [headerEnd, setHeaderEnd] = useState<number | null>(null);
  const isLow = isLowWindow({ width, height });

  const arrow = useMemo(() => {
    const window = { width, height, isRtl: IS_RTL };
    if (hasResult && headerEnd !== null) {
      return resultPlace(window, top + (isLow ? 0 : headerEnd), IS_RTL ? left : right);
    }
    if (topEnd === null || textsStart === null) return null;
    return isLow ? lowAimPlace(window) : aimPlace(window, top + topEnd, top + textsStart);
  }, [hasResult, width, height, isLow, top, left, right, topEnd, textsStart, headerEnd]);

  const endOf = ({ nativeEvent: { layout } }: LayoutChangeEvent) => layout.y + layout.height;
  return {
    insets: {
      paddingTop: top,
      paddingBottom: bottom,
      paddingLeft: left,
      paddingRight: right,
    },
    isLow,
    arrow,
    measureTop: (event) => setTopEnd(endOf(event)),
    measureTexts: ({ nativeEvent: { layout } }) => setTextsStart(layout.y),
    measureHeader: (event) => setHeaderEnd(endOf(event)),
  };
}
