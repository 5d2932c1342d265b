import { type RefObject, useEffect, useEffectEvent } from "react";
import { holdFocus } from "@/platform/modalFocus";

/** While the layer is open the keyboard stays inside it, and Escape asks to close it. */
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
