import { type RefObject, useEffect, useEffectEvent } from "react";
import { holdFocus } from "@/platform/modalFocus";

/** Traps the keyboard focus while the layer is open; Escape calls `onClose`. */
export function useModalFocus(
  view: RefObject<unknown>,
  isOpen: boolean,
  onEscape: () => void,
  name?: string,
): void {
  const escape = useEffectEvent(onEscape);
  const hold = useEffectEvent(() =>
    holdFocus({ view: view.current, name, onEscape: () => escape() }),
  );
  useEffect(() => {
    if (isOpen) return hold();
  }, [isOpen]);
}
