import { createContext, type ReactNode, useContext, useEffect } from "react";
import { type StyleProp, View, type ViewStyle } from "react-native";

export interface SheetLock {
  /** Keeps the sheet from being dragged, and from scrolling too if asked. */
  lock: (blockScroll: boolean) => void;
  /** Frees the sheet a moment after the touch. */
  releaseSoon: () => void;
}

/** Outside every sheet there is nothing to hold. */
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
      // A mouse sends no touches.
      onPointerDown={hold}
      onPointerUp={releaseSoon}
      onPointerCancel={releaseSoon}
    >
      {children}
    </View>
  );
}
