/*
 * Collects the measured edges of the top block, the texts and the header, and derives the arrow's
 * place from them, the window and the insets. Each measurement starts as null and sets state when
 * its layout event comes, which computes the place again.
 */
import { useMemo, useState } from "react";
import type { LayoutChangeEvent } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { IS_RTL } from "@/i18n/direction";
import { useRootViewSize } from "@/platform/rootViewSize";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { useSideInsets } from "@/ui/layout/useSideInsets";
import { aimPlace, type ArrowPlace, lowAimPlace, resultPlace } from "./arrowPlace";

type Measure = (event: LayoutChangeEvent) => void;

/** Layout of the screen and the place of the arrow. */
export function usePlayLayout(hasResult: boolean): {
  insets: Record<"paddingTop" | "paddingBottom" | "paddingStart" | "paddingEnd", number>;
  /** Two columns, in a low window. */
  isLow: boolean;
  /** Null until the layout is measured. */
  arrow: ArrowPlace | null;
  measureTop: Measure;
  measureTexts: Measure;
  measureHeader: Measure;
} {
  const { width, height } = useRootViewSize();
  const { top, bottom } = useSafeAreaInsets();
  const { start, end } = useSideInsets();
  const [topEnd, setTopEnd] = useState<number | null>(null);
  const [textsStart, setTextsStart] = useState<number | null>(null);
  const [headerEnd, setHeaderEnd] = useState<number | null>(null);
  const isLow = isLowWindow({ width, height });

  // The result place needs only the header. Until that is measured, the arrow keeps its aiming
  // place instead of disappearing.
  const arrow = useMemo(() => {
    const window = { width, height, isRtl: IS_RTL };
    if (hasResult && headerEnd !== null) {
      // In a low window the header's height isn't counted, only the top inset.
      return resultPlace(window, top + (isLow ? 0 : headerEnd), end);
    }
    if (topEnd === null || textsStart === null) return null;
    // Measured edges are relative to the parent, so the inset is added: an inset of 24 and an edge
    // at 100 give 124.
    return isLow ? lowAimPlace(window) : aimPlace(window, top + topEnd, top + textsStart);
  }, [hasResult, width, height, isLow, top, end, topEnd, textsStart, headerEnd]);

  const endOf = ({ nativeEvent: { layout } }: LayoutChangeEvent) => layout.y + layout.height;
  return {
    insets: {
      paddingTop: top,
      paddingBottom: bottom,
      paddingStart: start,
      paddingEnd: end,
    },
    isLow,
    arrow,
    measureTop: (event) => setTopEnd(endOf(event)),
    measureTexts: ({ nativeEvent: { layout } }) => setTextsStart(layout.y),
    measureHeader: (event) => setHeaderEnd(endOf(event)),
  };
}
