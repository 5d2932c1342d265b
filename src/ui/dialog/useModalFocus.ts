import { useIsFocused } from "expo-router/react-navigation";
import { type RefObject, useEffect, useEffectEvent } from "react";
import { holdFocus } from "@/platform/modalFocus";

/**
 * Traps the keyboard focus while the layer is open; Escape and the back button call `onEscape`.
 * Without a view, only the back button does, and the focus stays free.
 * While another screen covers the layer's own, that screen's back action counts.
 */
export function useModalFocus(
  view: RefObject<unknown> | null,
  isOpen: boolean,
  onEscape: () => void,
  name?: string,
): void {
  const escape = useEffectEvent(onEscape);
  const hold = useEffectEvent(() =>
    holdFocus({ view: view?.current, name, onEscape: () => escape() }),
  );
  const isHeld = useIsFocused() && isOpen;
  useEffect(() => {
    if (isHeld) return hold();
  }, [isHeld]);
}
