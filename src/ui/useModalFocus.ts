import { type RefObject, useEffect, useEffectEvent } from "react";
import { holdFocus } from "@/platform/modalFocus";

/** While the layer is open the keyboard stays inside it, and Escape asks to close it. */
export function useModalFocus(
  layer: RefObject<unknown>,
  isOpen: boolean,
  onEscape: () => void,
): void {
  const escape = useEffectEvent(onEscape);
  useEffect(() => {
    if (isOpen) return holdFocus(layer.current, () => escape());
  }, [isOpen, layer]);
}
