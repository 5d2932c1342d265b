import { useRef, useState } from "react";

/** State of a sheet for one pin. The chosen action runs after the sheet has closed. */
export function usePinSheet<SomePin, Action>() {
  const [pin, setPin] = useState<SomePin | null>(null);
  const [visible, setVisible] = useState(false);
  const chosen = useRef<Action | null>(null);

  function choose(action: Action | null) {
    chosen.current = action;
    setVisible(false);
  }

  return {
    /** Kept for the closing animation. */
    pin,
    visible,
    open(next: SomePin) {
      chosen.current = null;
      setPin(next);
      setVisible(true);
    },
    choose,
    cancel: () => choose(null),
    /** To be called after closing; returns the chosen action once. */
    end(): Action | null {
      const action = chosen.current;
      choose(null);
      setPin(null);
      return action;
    },
  };
}
