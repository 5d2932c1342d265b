import { createContext, type ReactNode, useContext, useEffect } from "react";
import { type StyleProp, View, type ViewStyle } from "react-native";

export interface SheetLock {
  /** Blocks dragging the sheet and, if asked, scrolling it. */
  lock: (blockScroll: boolean) => void;
  /** Removes the block 500 ms after the touch. */
  releaseSoon: () => void;
}

/** Default outside of a sheet: does nothing. */
export const SheetLockContext = createContext<SheetLock>({
  lock: () => {},
  releaseSoon: () => {},
});

interface Props {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  blockSheetScroll?: boolean;
}

/** Wraps a control that is dragged itself: a touch on it doesn't move the sheet around it. */
export function SheetGestureArea({ children, style, blockSheetScroll = true }: Props) {
  const { lock, releaseSoon } = useContext(SheetLockContext);
  useEffect(() => releaseSoon, [releaseSoon]);
  const hold = () => lock(blockSheetScroll);
  return (
    <View
      style={style}
      onTouchStart={hold}
      onTouchMove={hold}
      onTouchEnd={releaseSoon}
      onTouchCancel={releaseSoon}
      // A mouse causes no touch events.
      onPointerDown={hold}
      onPointerUp={releaseSoon}
      onPointerCancel={releaseSoon}
    >
      {children}
    </View>
  );
}
