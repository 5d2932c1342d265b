import { type ComponentRef, createContext, type ReactNode, use, useRef } from "react";
import { type ScrollView, View } from "react-native";
import type { SharedValue } from "react-native-reanimated";

type MeasuredView = Pick<ComponentRef<typeof View>, "measureInWindow">;

/** Space below the content that was scrolled to. */
const MARGIN = 16;

/** Scrolls the surrounding sheet down to a view. Does nothing outside of a sheet. */
export const SheetScrollContext = createContext<(view: MeasuredView) => void>(() => {});

/** Used by `BottomSheet`: the context's value, and refs for the scroll view and the view around it. */
export function useSheetScroll(scrollY: SharedValue<number>) {
  const frame = useRef<ComponentRef<typeof View>>(null);
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  function scrollDownTo(view: MeasuredView): void {
    frame.current?.measureInWindow((_x, frameY, _width, frameHeight) =>
      view.measureInWindow((_viewX, y, _viewWidth, height) => {
        const hiddenPx = y + height + MARGIN - (frameY + frameHeight);
        if (hiddenPx > 0) list.current?.scrollTo({ y: scrollY.get() + hiddenPx });
      }),
    );
  }
  return { frame, list, scrollDownTo };
}

/** Content that the sheet scrolls into view when it appears, such as an error. */
export function ShownInSheet({ children }: { children: ReactNode }) {
  const scrollDownTo = use(SheetScrollContext);
  const view = useRef<ComponentRef<typeof View>>(null);
  return (
    <View ref={view} onLayout={() => view.current && scrollDownTo(view.current)}>
      {children}
    </View>
  );
}
